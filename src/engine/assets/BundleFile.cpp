/*
 * Packs assets into one string of bytes and reads it back. Write and Read have to agree on the
 * order of all table fields. Read checks the head and the table at once and finds each asset's
 * place by adding up the sizes before it, while an asset's own bytes are checked only when Asset
 * is called. So damage in one asset leaves the others usable.
 */
#include "engine/assets/BundleFile.h"

#include "engine/assets/Bytes.h"

namespace engine {
namespace {

// Head (kind of file, length and checksum of the table), table, then the assets one behind the other.
constexpr std::string_view kMagic = "Bundle01";
// 8 + 2 * 8 = 24 bytes.
constexpr std::size_t kHead = kMagic.size() + 2 * sizeof(std::uint64_t);

// Uses the machine's own byte order, so whoever writes and whoever reads must share it.
void AppendFixed(std::string& bytes, std::uint64_t value)
{
    bytes.append(reinterpret_cast<const char*>(&value), sizeof value);
}

// Copies because the offset may not be aligned for a 64-bit number. The caller makes sure that
// eight bytes are there.
std::uint64_t ReadFixed(std::string_view bytes, std::size_t offset)
{
    std::uint64_t value = 0;
    std::memcpy(&value, bytes.data() + offset, sizeof value);
    return value;
}

}  // namespace

std::uint64_t Checksum(std::string_view bytes)
{
    // Every step can be undone, so a difference in one place never gets lost.
    std::uint64_t sum = bytes.size();
    // The odd factor has an inverse modulo 2^64, and the shifted xor leaves the upper half as it
    // was, from which the lower one can be restored.
    const auto add = [&](std::uint64_t word) {
        sum = (sum ^ word) * 0x9e3779b97f4a7c15;
        sum ^= sum >> 32;
    };
    std::size_t at = 0;
    for (; at + sizeof(std::uint64_t) <= bytes.size(); at += sizeof(std::uint64_t)) add(ReadFixed(bytes, at));
    // What doesn't fill a word goes in byte by byte: 11 bytes make one word and three single
    // steps.
    for (; at < bytes.size(); ++at) add(static_cast<unsigned char>(bytes[at]));
    return sum;
}

std::string BundleFile::Write(std::string_view name, std::span<const StoredAsset> assets)
{
    ByteWriter table;
    table.Text(name);
    table.Number(assets.size());
    std::size_t total = 0;
    for (const StoredAsset& asset : assets) {
        table.Text(asset.name);
        table.Text(asset.kind);
        table.Number(asset.links.size());
        for (const AssetLink& link : asset.links)
            for (const std::string* text : {&link.text, &link.bundle, &link.asset, &link.part}) table.Text(*text);
        table.Number(asset.bytes.size());
        table.Number(Checksum(asset.bytes));
        total += asset.bytes.size();
    }
    std::string bytes(kMagic);
    bytes.reserve(kHead + table.bytes.size() + total);
    AppendFixed(bytes, table.bytes.size());
    AppendFixed(bytes, Checksum(table.bytes));
    bytes += table.bytes;
    for (const StoredAsset& asset : assets) bytes += asset.bytes;
    return bytes;
}

std::optional<BundleFile> BundleFile::Read(std::string bytes, std::size_t offset)
{
    // The size is compared first, since the subtraction would wrap for fewer bytes than a head.
    if (bytes.size() < kHead || offset > bytes.size() - kHead) return std::nullopt;
    const auto whole = std::string_view(bytes).substr(offset);
    const std::size_t tableSize = ReadFixed(whole, kMagic.size());
    if (!whole.starts_with(kMagic) || tableSize > whole.size() - kHead) return std::nullopt;
    const auto tableBytes = whole.substr(kHead, tableSize);
    if (Checksum(tableBytes) != ReadFixed(whole, kMagic.size() + sizeof(std::uint64_t))) return std::nullopt;

    BundleFile file;
    ByteReader table(tableBytes);
    file.name = table.Text();
    // Counted from the start of `bytes`, not from the bundle's, because Asset cuts from the whole
    // string.
    std::size_t at = offset + kHead + tableSize;
    for (std::size_t left = table.Count(); left > 0; --left) {
        Entry entry;
        entry.name = table.Text();
        entry.kind = table.Text();
        // Count never exceeds the bytes left in the table, so a damaged number can't ask for a
        // huge vector.
        entry.links.resize(table.Count());
        for (AssetLink& link : entry.links)
            for (std::string* text : {&link.text, &link.bundle, &link.asset, &link.part}) *text = table.Text();
        entry.offset = at;
        entry.size = table.Number();
        entry.checksum = table.Number();
        // `at` never passes the end, so the subtraction can't wrap, and an oversized entry is
        // refused before it is added.
        if (table.Failed() || entry.size > bytes.size() - at) return std::nullopt;
        at += entry.size;
        file.entries.push_back(std::move(entry));
    }
    // Only now, as the table reader still looks into the old string. Entries keep offsets instead
    // of views and so survive the move.
    file.bytes = std::move(bytes);
    return file;
}

std::optional<StoredAsset> BundleFile::Asset(std::size_t index) const
{
    const Entry& entry = entries[index];
    // A view into `bytes`: the result must not outlive this BundleFile.
    const auto stored = std::string_view(bytes).substr(entry.offset, entry.size);
    if (Checksum(stored) != entry.checksum) return std::nullopt;
    return StoredAsset{entry.name, entry.kind, stored, entry.links, entry.prepared};
}

}  // namespace engine
