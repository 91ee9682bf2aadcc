#include "engine/lib.h"
#include "canvas/app.h"
#include "canvas/files.h"
#include "engine/device.h"
#include "engine/string_helper.h"
#include <chrono>
#include <stdexcept>
#include <thread>
#include <zlib.h>

namespace {

class Generator { // the same numbers from the same seed on every machine
public:
    void seed(uint64_t seed) { m_state = seed; }
    uint32_t next() { // 0 to 2147483647
        uint64_t z = m_state += 0x9e3779b97f4a7c15;
        z = (z ^ z >> 30) * 0xbf58476d1ce4e5b9;
        z = (z ^ z >> 27) * 0x94d049bb133111eb;
        return uint32_t((z ^ z >> 31) >> 33);
    }
    double share() { return next() * 0x1p-31; } // 0 to 1, without 1

private:
    uint64_t m_state = 1;
};

Generator rules, looks;

int below(double count) { return int(rules.share() * count); }
}

int vqLib::nextRandom(int a, int b) {
    if (a == b)
        return a;
    const int low = std::max(0, std::min(a, b)), high = std::max(0, std::max(a, b));
    return low + below(double(high) - low + 1);
}

int vqLib::nextRandom(int a, int b, float scale) {
    const int hundredths = int(scale * 100);
    const int value = nextRandom(a * hundredths, b * hundredths);
    if (value < 1)
        return value;
    const int rest = value % 100;
    return value / 100 + (rest != 0 && rest * 1000 > below(100000) ? 1 : 0);
}

float vqLib::nextFloat(float x) { return float(rules.next() >> 7) * 0x1p-24f * x; } // 24 bits: rounding never reaches x
float vqLib::nextSignedFloat(float x) { return (float(rules.next() >> 7) * 0x1p-23f - 1) * x; }
bool vqLib::isMatchProbability(int percent) { return percent >= 1 && below(100) < percent; }
bool vqLib::isMatchProbabilityFloat(float percent) { return percent * 1000 > float(below(100000)); }
int vqLib::getRandomSign() { return below(100) < 50 ? 1 : -1; }

int vqLib::getRandomValue(int value, int percent) {
    const int extra = percent > 0 ? below(percent + 1.0) : 0;
    return int(int64_t(value) * (2 * int64_t(percent) + extra) / 100);
}

uint32_t vqLib::initRandomSeed() {
    const auto seed = uint32_t(canvas::app::seed());
    initRandomSeed(seed);
    return seed;
}

void vqLib::initRandomSeed(uint32_t seed) {
    rules.seed(seed);
    looks.seed(~uint64_t(seed));
}

float vqLib::lookFloat(float from, float to) { return from + float(looks.share()) * (to - from); }

int64_t vqLib::getTimeSec() { return getTimeMilliSec() / 1000; }
int64_t vqLib::getTimeMilliSec() { return canvas::app::nowMs(); }
int64_t vqLib::getResidentMemory() { return engine::Device::the().totalMemory(); }
int64_t vqLib::getFreeMemory() { return engine::Device::the().freeMemory(); }

std::vector<std::string> vqLib::Tokenize(std::string_view text, std::string_view delimiters, bool trimmed) {
    std::vector<std::string> pieces;
    if (text.empty())
        return pieces;
    for (size_t from = 0;;) {
        const size_t end = std::min(text.find_first_of(delimiters, from), text.size());
        const std::string_view piece = text.substr(from, end - from);
        pieces.emplace_back(trimmed ? trim(piece) : piece);
        if (end == text.size())
            return pieces;
        from = end + 1;
    }
}

std::vector<std::string> vqLib::getStringList(std::string_view line) {
    std::string plain;
    bool quoted = false;
    for (size_t i = 0; i < line.size(); ++i) {
        if (line[i] == '"') {
            quoted = !quoted;
            if (++i == line.size()) // the sign behind a quote is taken as it is
                break;
            plain += line[i];
        } else
            plain += quoted && line[i] == ',' ? '&' : line[i];
    }
    std::vector<std::string> pieces = Tokenize(plain, ",");
    for (std::string& piece : pieces)
        std::replace(piece.begin(), piece.end(), '&', ',');
    return pieces;
}

std::string& vqLib::toLowerCase(std::string& text) {
    for (char& sign : text)
        if (sign >= 'A' && sign <= 'Z')
            sign = char(sign + 'a' - 'A');
    return text;
}

std::string_view vqLib::trim(std::string_view text) {
    const size_t from = text.find_first_not_of(' ');
    return from == text.npos ? std::string_view() : text.substr(from, text.find_last_not_of(' ') - from + 1);
}

std::string vqLib::replace(std::string_view text, std::string_view search, std::string_view replacement) {
    std::string copy(text);
    vqStringHelper::replaceAll(copy, search, replacement);
    return copy;
}

std::string vqLib::base64_encode(std::string_view bytes) { return canvas::toBase64(bytes); }

std::string vqLib::base64_decode(std::string_view text) {
    std::string sound(
        text.substr(0, text.find_first_not_of("ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/")));
    if (sound.size() % 4 == 1) // six bits are no byte yet
        sound.pop_back();
    sound.resize((sound.size() + 3) / 4 * 4, '=');
    return canvas::fromBase64(sound).value_or("");
}

void vqSleepMs(float ms) { std::this_thread::sleep_for(std::chrono::duration<float, std::milli>(std::max(0.f, ms))); }

namespace {
// Runs a zlib stream to its end, a window of output at a time.
std::string pump(z_stream& stream, std::string_view text, int (*work)(z_stream*, int), int flush, const char* doing) {
    std::string out;
    char window[32768];
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(text.data()));
    stream.avail_in = uInt(text.size());
    int state = Z_OK;
    while (state == Z_OK) {
        stream.next_out = reinterpret_cast<Bytef*>(window);
        stream.avail_out = sizeof window;
        state = work(&stream, flush);
        out.append(window, sizeof window - stream.avail_out);
    }
    const std::string reason = stream.msg ? stream.msg : "";
    if (work == ::inflate)
        inflateEnd(&stream);
    else
        deflateEnd(&stream);
    if (state != Z_STREAM_END)
        throw std::runtime_error("Exception during zlib " + std::string(doing) + ": (" + std::to_string(state) + ") " +
                                 reason);
    return out;
}
}

std::string compress_string(std::string_view text, int level) {
    z_stream stream{};
    if (deflateInit(&stream, level) != Z_OK)
        throw std::runtime_error("deflateInit failed while compressing.");
    return pump(stream, text, ::deflate, Z_FINISH, "compression");
}

std::string decompress_string(std::string_view text) {
    z_stream stream{};
    if (inflateInit(&stream) != Z_OK)
        throw std::runtime_error("inflateInit failed while decompressing.");
    return pump(stream, text, ::inflate, Z_NO_FLUSH, "decompression");
}
