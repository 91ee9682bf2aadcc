// Inside of the layer: what the module in src/film offers. It is loaded when the first film starts, because its
// libraries would slow every start of the game down.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

namespace canvas {

constexpr int filmSoundRate = 44100;

class FilmDecoder {
public:
    virtual ~FilmDecoder() = default;
    virtual int width() const = 0;
    virtual int height() const = 0;
    virtual double seconds() const = 0; // as far as the file really goes

    // Decodes on to what shows at that time; it never goes back. False: `rgba` has not changed.
    virtual bool pictureAt(double seconds, uint32_t* rgba) = 0;
    virtual std::vector<int16_t> sound() = 0; // all of it, left and right in turn; empty without any
};

// Of the bytes of an MP4 file. Null, and a reason, when there is no picture in them.
using OpenFilm = FilmDecoder*(std::string&& bytes, std::string& reason);
}

extern "C" canvas::OpenFilm lumoOpenFilm;
