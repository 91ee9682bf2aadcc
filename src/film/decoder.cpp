// The module liblumo-film.so. It is handed bytes and knows MP4, H.264 and AAC alone: no film can make it open a file,
// an address or a device.
#include "canvas/film_decoder.h"
#include <algorithm>
#include <cstring>
#include <memory>
#include <utility>
extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

namespace {

// The side also bounds the decoder's pixels: 4096 * 4096 is 16777216, which still fits an int.
constexpr int largestSide = 4096, readerBuffer = 1 << 16;
constexpr double longestFilm = 600; // seconds: its sound is held as a whole

// FFmpeg's free functions take the address of a pointer and null it. They get that of the local
// copy here, which is enough, since unique_ptr drops its own pointer anyway.
template<auto release> struct Release {
    template<class T> void operator()(T* held) const { release(&held); }
};
template<class T, auto release> using Owned = std::unique_ptr<T, Release<release>>;
using Packet = Owned<AVPacket, av_packet_free>;
using Frame = Owned<AVFrame, av_frame_free>;

// The context does not free its buffer, and FFmpeg may have replaced the one it was given, so the
// present one is taken from the context and goes first.
void freeReader(AVIOContext** reader) {
    av_freep(&(*reader)->buffer);
    avio_context_free(reader);
}
void freeScaler(SwsContext** scaler) { sws_freeContext(*scaler); }

// The packets of pictures or of sound, and their decoder.
class Track {
public:
    // Takes the first stream of this kind whose decoder opens. Without one the codec stays null,
    // and takes() and decode() answer false.
    void open(const AVFormatContext& file, AVCodecID kind);
    bool takes(const AVPacket& packet) const { return m_codec && packet.stream_index == m_stream; }
    void add(Packet packet);
    bool decode(AVFrame& frame); // false: that was all. What is damaged is passed over
    const AVCodecContext* codec() const { return m_codec.get(); }
    double timeOf(int64_t ticks) const { return double(ticks) * m_tick; }
    double seconds() const { return m_seconds; }

private:
    Owned<AVCodecContext, avcodec_free_context> m_codec;
    std::vector<Packet> m_packets;
    // The next packet to send; one past the end of the list means that the decoder is being
    // drained, two past it cannot happen.
    size_t m_next = 0;
    int m_stream = -1;
    double m_tick = 0, m_seconds = 0;
};

void Track::open(const AVFormatContext& file, AVCodecID kind) {
    const AVCodec* decoder = avcodec_find_decoder(kind);
    for (unsigned i = 0; decoder && !m_codec && i < file.nb_streams; ++i) {
        const AVStream& stream = *file.streams[i];
        if (stream.codecpar->codec_id != kind || stream.time_base.den <= 0)
            continue;
        m_stream = int(i);
        m_tick = av_q2d(stream.time_base);
        m_codec.reset(avcodec_alloc_context3(decoder));
        // Makes the decoder refuse larger pictures itself, whatever size the stream claims later
        // on.
        m_codec->max_pixels = largestSide * largestSide;
        m_codec->pkt_timebase = stream.time_base;
        if (avcodec_parameters_to_context(m_codec.get(), stream.codecpar) < 0 ||
            avcodec_open2(m_codec.get(), decoder, nullptr) < 0)
            m_codec = nullptr;
    }
}

// With ticks of 1/1000 second, a packet at 1960 that lasts 40 ends at 2.0 seconds. One that ends
// after longestFilm is left out. One without a time carries a hugely negative number, so it is
// kept but does not lengthen the film.
void Track::add(Packet packet) {
    const double end = timeOf(packet->pts) + timeOf(packet->duration);
    if (end > longestFilm)
        return;
    m_seconds = std::max(m_seconds, end);
    m_packets.push_back(std::move(packet));
}

// Asks for a frame first and sends a packet when there is none. With three packets, m_next 0 to 2
// send them, 3 sends the null that makes the decoder give up its held frames, and at 4 the end is
// reached. The result of sending is not looked at, so a bad packet costs its own picture and not
// the film.
bool Track::decode(AVFrame& frame) {
    while (m_codec && avcodec_receive_frame(m_codec.get(), &frame) != 0) {
        if (m_next > m_packets.size())
            return false;
        avcodec_send_packet(m_codec.get(), m_next < m_packets.size() ? m_packets[m_next].get() : nullptr);
        ++m_next;
    }
    return m_codec != nullptr;
}

struct Bytes {
    std::string all;
    size_t at = 0;

    // copy() takes no more than what is left, but throws if the place lies beyond the end; seek()
    // keeps it within. The end has to be told as AVERROR_EOF, not as 0.
    static int read(void* self, uint8_t* to, int wanted) {
        Bytes& bytes = *static_cast<Bytes*>(self);
        const size_t count = bytes.all.copy(reinterpret_cast<char*>(to), size_t(wanted), bytes.at);
        bytes.at += count;
        return count > 0 ? int(count) : AVERROR_EOF;
    }
    static int64_t seek(void* self, int64_t place, int whence) {
        Bytes& bytes = *static_cast<Bytes*>(self);
        const auto size = int64_t(bytes.all.size());
        // FFmpeg asks for the size through the same call, without moving.
        if (whence == AVSEEK_SIZE)
            return size;
        if (whence != SEEK_SET || place < 0 || place > size)
            return -1;
        bytes.at = size_t(place);
        return place;
    }
};

class Film final : public canvas::FilmDecoder {
public:
    bool read(Bytes bytes);
    int width() const override { return m_width; }
    int height() const override { return m_height; }
    double seconds() const override { return m_pictures.seconds(); }
    bool pictureAt(double seconds, uint32_t* rgba) override;
    std::vector<int16_t> sound() override;

private:
    bool convert(const AVFrame& frame, uint32_t* rgba);

    Track m_pictures, m_sound;
    int m_width = 0, m_height = 0;
    // m_due is the picture to show, m_coming the one decoded ahead of it, whose time tells whether
    // it is due yet.
    Frame m_due{av_frame_alloc()}, m_coming{av_frame_alloc()};
    bool m_begun = false, m_hasComing = false;
    Owned<SwsContext, freeScaler> m_scaler;
};

// The reader points into the local bytes, so all packets are collected before this returns, and
// decoding later needs the packets alone. The file is declared after the reader and is therefore
// closed before it.
bool Film::read(Bytes bytes) {
    const Owned<AVIOContext, freeReader> reader(avio_alloc_context(
        static_cast<uint8_t*>(av_malloc(readerBuffer)), readerBuffer, 0, &bytes, Bytes::read, nullptr, Bytes::seek));
    AVFormatContext* opened = avformat_alloc_context();
    opened->pb = reader.get();
    opened->io_open = [](AVFormatContext*, AVIOContext**, const char*, int, AVDictionary**) { return AVERROR(EPERM); };
    const AVInputFormat* mp4 = av_find_input_format("mp4");
    // On failure this call frees the format context itself; the reader was supplied from here and
    // stays with its owner.
    if (avformat_open_input(&opened, "", mp4, nullptr) < 0)
        return false;
    const Owned<AVFormatContext, avformat_close_input> file(opened);

    m_pictures.open(*file, AV_CODEC_ID_H264);
    m_sound.open(*file, AV_CODEC_ID_AAC);
    size_t taken = 0; // a table may name the same bytes again and again
    // Each turn needs a fresh packet, since the last one may have moved into a track.
    for (Packet packet(av_packet_alloc()); taken <= bytes.all.size() && av_read_frame(file.get(), packet.get()) >= 0;
         packet.reset(av_packet_alloc())) {
        // An empty packet counts as one byte, so that the loop must end. If a file of 1000 bytes
        // names the same 400 again and again, the sum goes 400, 800, 1200 and reading stops after
        // three packets.
        taken += size_t(std::max(packet->size, 1));
        if (m_pictures.takes(*packet))
            m_pictures.add(std::move(packet));
        else if (m_sound.takes(*packet))
            m_sound.add(std::move(packet));
    }
    if (const AVCodecContext* codec = m_pictures.codec())
        m_width = codec->width, m_height = codec->height;
    // Without a picture track the sides are still 0, and without a kept packet of positive end the
    // length is; both refuse the film.
    return std::min(m_width, m_height) > 0 && std::max(m_width, m_height) <= largestSide && seconds() > 0;
}

// Goes forward only, so the seconds must not fall from call to call. With pictures at 0, 0.04 and
// 0.08, asking for 0 draws the first, 0.02 answers false and leaves rgba alone, and 0.1 passes
// over the second and draws the third.
bool Film::pictureAt(double seconds, uint32_t* rgba) {
    bool changed = false;
    const bool first = !std::exchange(m_begun, true);
    if (first)
        m_hasComing = m_pictures.decode(*m_coming);
    // The first call takes one picture even if its time is still to come, so that there is
    // something to show.
    while (m_hasComing && ((first && !changed) || m_pictures.timeOf(m_coming->best_effort_timestamp) <= seconds)) {
        // Swapped rather than copied; the decoder clears the old frame before it fills it again.
        std::swap(m_due, m_coming);
        changed = true;
        m_hasComing = m_pictures.decode(*m_coming);
    }
    return changed && convert(*m_due, rgba);
}

bool Film::convert(const AVFrame& frame, uint32_t* rgba) {
    // The call returns the old scaler if it still fits and otherwise frees it, hence release() and
    // not get(). The target keeps the film's size, so a frame of another size is scaled into the
    // same rgba, which must hold width times height pixels.
    m_scaler.reset(sws_getCachedContext(m_scaler.release(), frame.width, frame.height, AVPixelFormat(frame.format),
                                        m_width, m_height, AV_PIX_FMT_RGBA, SWS_FAST_BILINEAR, nullptr, nullptr,
                                        nullptr));
    uint8_t* const planes[4] = {reinterpret_cast<uint8_t*>(rgba)};
    const int strides[4] = {m_width * int(sizeof *rgba)};
    return m_scaler && sws_scale(m_scaler.get(), frame.data, frame.linesize, 0, frame.height, planes, strides) > 0;
}

// Uses up the track: once all of it is decoded, another call returns nothing.
std::vector<int16_t> Film::sound() {
    std::vector<int16_t> samples;
    // Left without settings, as swr_convert_frame takes them from the first pair of frames.
    const Owned<SwrContext, swr_free> resampler(swr_alloc());
    const Frame frame(av_frame_alloc()), stereo(av_frame_alloc());
    while (samples.size() < size_t(2 * longestFilm * canvas::filmSoundRate) && m_sound.decode(*frame)) {
        // This clears the settings along with the samples, so they are set anew in each turn; with
        // no buffer in the frame, the converter allocates one that fits.
        av_frame_unref(stereo.get());
        av_channel_layout_default(&stereo->ch_layout, 2);
        stereo->format = AV_SAMPLE_FMT_S16;
        stereo->sample_rate = canvas::filmSoundRate;
        // Also reached when the sound changes its format midway; what was converted until then is
        // kept.
        if (swr_convert_frame(resampler.get(), stereo.get(), frame.get()) < 0)
            break;
        const auto* made = reinterpret_cast<const int16_t*>(stereo->data[0]);
        // nb_samples counts for one channel: 1024 of them are 2048 numbers, left and right in
        // turn.
        samples.insert(samples.end(), made, made + 2 * stereo->nb_samples);
    }
    return samples;
}
}

// The caller owns the film that it gets. The reason is written only on failure, and FFmpeg's log
// is silenced for the whole module.
canvas::FilmDecoder* lumoOpenFilm(std::string&& bytes, std::string& reason) {
    av_log_set_level(AV_LOG_QUIET);
    auto film = std::make_unique<Film>();
    if (film->read({std::move(bytes)}))
        return film.release();
    reason = "it is no MP4 file with H.264 pictures";
    return nullptr;
}
