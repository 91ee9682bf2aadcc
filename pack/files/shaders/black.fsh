void main() {
    gl_FragColor = vec4(0.0, 0.0, 0.0, texture2D(picture, place).a * color.a);
}
