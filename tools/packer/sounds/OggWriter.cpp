/*
 * Encodes stereo samples as Ogg Vorbis in memory. Samples go through libvorbis in blocks, blocks
 * become packets, libogg gathers packets into pages, and TakePages appends these to bytes. The
 * constructor writes the headers, Write then takes the sound piece by piece, and a last call
 * without samples ends the stream.
 */
#include <vorbis/vorbisenc.h>

#include <algorithm>

#include "packer/sounds/Recording.h"

namespace packer {
namespace {

constexpr float kQuality = 0.4f;  // about 130 kbit a second

class OggWriter {
public:
    OggWriter()
    {
        vorbis_info_init(&info);
        vorbis_encode_init_vbr(&info, 2, kSampleRate, kQuality);
        vorbis_comment_init(&comment);
        vorbis_analysis_init(&analysis, &info);
        vorbis_block_init(&analysis, &block);
        ogg_stream_init(&stream, 1);  // other writers draw the stream's number, and no two files are the same
        ogg_packet first, second, third;
        vorbis_analysis_headerout(&analysis, &comment, &first, &second, &third);
        for (ogg_packet* packet : {&first, &second, &third}) ogg_stream_packetin(&stream, packet);
        // The flush closes the page behind the headers, as Vorbis wants its sound to begin on a
        // new one.
        TakePages(&ogg_stream_flush);
    }
    ~OggWriter()
    {
        // What points to others goes first: the block and the analysis use info, so that is
        // cleared last.
        ogg_stream_clear(&stream);
        vorbis_block_clear(&block);
        vorbis_dsp_clear(&analysis);
        vorbis_comment_clear(&comment);
        vorbis_info_clear(&info);
    }
    OggWriter(const OggWriter&) = delete;

    /// None at all end the sound.
    void Write(std::span<const glm::vec2> samples)
    {
        const int count = static_cast<int>(samples.size());
        float** channels = vorbis_analysis_buffer(&analysis, count);
        for (std::size_t i = 0; i < samples.size(); ++i) {
            channels[0][i] = samples[i].x;
            channels[1][i] = samples[i].y;
        }
        vorbis_analysis_wrote(&analysis, count);
        // One call may yield no block or several, as the encoder keeps samples back until it has
        // enough.
        while (vorbis_analysis_blockout(&analysis, &block) == 1) {
            vorbis_analysis(&block, nullptr);
            vorbis_bitrate_addblock(&block);
            for (ogg_packet packet; vorbis_bitrate_flushpacket(&analysis, &packet) == 1;)
                ogg_stream_packetin(&stream, &packet);
            TakePages(&ogg_stream_pageout);
        }
    }

    std::string bytes;

private:
    // With ogg_stream_pageout packets gather until a page is worth writing or the stream ends;
    // ogg_stream_flush doesn't wait.
    void TakePages(int (*next)(ogg_stream_state*, ogg_page*))
    {
        for (ogg_page page; next(&stream, &page) != 0;) {
            bytes.append(reinterpret_cast<const char*>(page.header), static_cast<std::size_t>(page.header_len));
            bytes.append(reinterpret_cast<const char*>(page.body), static_cast<std::size_t>(page.body_len));
        }
    }

    vorbis_info info;
    vorbis_comment comment;
    vorbis_dsp_state analysis;
    vorbis_block block;
    ogg_stream_state stream;
};

}  // namespace

std::string WriteOgg(const Samples& samples)
{
    constexpr std::size_t kPiece = 4096;
    OggWriter writer;
    // No piece is empty, as that would end the sound early: 10000 samples go as 4096, 4096 and
    // 1808.
    for (std::span rest(samples); !rest.empty(); rest = rest.subspan(std::min(kPiece, rest.size())))
        writer.Write(rest.first(std::min(kPiece, rest.size())));
    writer.Write({});
    return std::move(writer.bytes);
}

}  // namespace packer
