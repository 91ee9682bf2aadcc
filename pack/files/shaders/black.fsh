void main() {
    gl_FragColor = vec4(0.0, 0.0, 0.0, texture2D(picture, place, -0.6).a * color.a);
}
