void main() {
    vec4 c = texture2D(picture, place) * color;
    gl_FragColor = vec4(mix(c.rgb, vec3(c.a, 0.15 * c.a, 0.1 * c.a), 0.6), c.a);
}
