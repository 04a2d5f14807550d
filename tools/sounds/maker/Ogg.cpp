/*
 * Writes a recording as Ogg Vorbis and reads one back. Save pushes samples down a chain, from
 * analysis buffer to blocks, packets and pages, and drains the blocks that are ready before it
 * feeds the next chunk. Load leaves the decoding to vorbisfile and gathers the floats of each
 * side.
 */
#include <vorbis/vorbisenc.h>
#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <fstream>
#include <stdexcept>

#include "sounds/maker/Recording.h"

void Save(const Recording& recording, const std::filesystem::path& ogg) {
    static constexpr float Quality = 0.3f; // of -0.1 to 1
    std::filesystem::create_directories(ogg.parent_path());
    std::ofstream file(ogg, std::ios::binary);
    const auto write = [&file](const ogg_page& page) {
        file.write(reinterpret_cast<const char*>(page.header), page.header_len);
        file.write(reinterpret_cast<const char*>(page.body), page.body_len);
    };

    vorbis_info info;
    vorbis_info_init(&info);
    if (vorbis_encode_init_vbr(&info, 2, Recording::Rate, Quality)) throw std::runtime_error("no Vorbis encoder");
    vorbis_comment comment;
    vorbis_comment_init(&comment);
    vorbis_dsp_state state;
    vorbis_analysis_init(&state, &info);
    vorbis_block block;
    vorbis_block_init(&state, &block);
    ogg_stream_state stream;
    // The fixed serial number keeps the bytes the same from run to run.
    ogg_stream_init(&stream, 1);

    ogg_packet packets[3];
    vorbis_analysis_headerout(&state, &comment, &packets[0], &packets[1], &packets[2]);
    for (ogg_packet& packet : packets) ogg_stream_packetin(&stream, &packet);
    // Flushed, not just paged out, so that the headers end their page and the sound begins on a
    // new one, as Vorbis in Ogg demands.
    ogg_page page;
    while (ogg_stream_flush(&stream, &page)) write(page);

    static constexpr std::size_t Chunk = 4096;
    // count starts at 1 only to enter the loop. 10000 samples go in as 4096, 4096, 1808 and then
    // 0, which makes the encoder give up its last blocks.
    for (std::size_t at = 0, count = 1; count; at += count) {
        count = std::min(Chunk, recording.Length() - at);
        if (count) {
            float** buffer = vorbis_analysis_buffer(&state, Chunk);
            for (std::size_t side = 0; side < 2; ++side)
                std::copy_n(recording.sides[side].begin() + static_cast<std::ptrdiff_t>(at), count, buffer[side]);
        }
        vorbis_analysis_wrote(&state, static_cast<int>(count)); // none: the end
        while (vorbis_analysis_blockout(&state, &block) == 1) {
            vorbis_analysis(&block, nullptr);
            vorbis_bitrate_addblock(&block);
            for (ogg_packet packet; vorbis_bitrate_flushpacket(&state, &packet);) {
                ogg_stream_packetin(&stream, &packet);
                while (ogg_stream_pageout(&stream, &page)) write(page);
            }
        }
    }
    while (ogg_stream_flush(&stream, &page)) write(page);

    // Taken down in reverse: the block and the state lean on info, so info goes last.
    ogg_stream_clear(&stream);
    vorbis_block_clear(&block);
    vorbis_dsp_clear(&state);
    vorbis_comment_clear(&comment);
    vorbis_info_clear(&info);
    if (!file) throw std::runtime_error("can't write " + ogg.string());
}

Recording Load(const std::filesystem::path& ogg) {
    OggVorbis_File file;
    if (ov_fopen(ogg.c_str(), &file)) throw std::runtime_error("can't read " + ogg.string());
    Recording recording;
    float** samples = nullptr;
    int section = 0;
    // The floats belong to the decoder and last only until the next read, so they are copied at
    // once. The file must have two channels, as those from Save do.
    for (long count; (count = ov_read_float(&file, &samples, 4096, &section)) > 0;)
        for (std::size_t side = 0; side < 2; ++side)
            recording.sides[side].insert(recording.sides[side].end(), samples[side], samples[side] + count);
    ov_clear(&file);
    return recording;
}
