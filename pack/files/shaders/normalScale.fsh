void main() {
    gl_FragColor = texture2D(picture, place, -0.6) * color;
}
