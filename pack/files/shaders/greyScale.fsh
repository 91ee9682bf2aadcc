void main() {
    vec4 seen = texture2D(picture, place, -0.6) * color;
    gl_FragColor = vec4(vec3(dot(seen.rgb, vec3(0.3, 0.59, 0.11))), seen.a);
}
