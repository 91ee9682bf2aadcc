void main() {
    vec4 seen = texture2D(picture, place, -0.6) * color;
    float light = dot(seen.rgb, vec3(0.3, 0.59, 0.11));
    gl_FragColor = vec4(mix(light, seen.a, 0.35), light * 0.45, light * 0.4, seen.a);
}
