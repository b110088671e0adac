/*
 * Gathers small good samples of the formats that the program reads, and pairs them with functions
 * that try broken copies of them. Readers() builds the list; its caller damages a sample's bytes,
 * may let sign put the checksums right, and then calls read. The returned bool only says whether
 * the bytes passed for good ones. Harm shows in the process itself, as a crash, a hang or an
 * exception that nobody catches, which is why many results here are dropped: the call is what
 * matters.
 */
#include "readers/Readers.h"

#include <boost/crc.hpp>

#include "TestPaths.h"
#include "core/data/ContentTables.h"
#include "core/data/Json.h"
#include "core/files/EncryptFileHelper.h"
#include "core/files/XXTEAHelper.h"
#include "core/settings/FrameworkSettings.h"
#include "engine/assets/ContentTypes.h"
#include "engine/assets/Template.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/Mixer.h"
#include "engine/audio/Wave.h"
#include "engine/base/Files.h"
#include "engine/base/FrameworkException.h"
#include "engine/base/Payload.h"
#include "engine/base/Split.h"
#include "engine/base/Xml.h"
#include "game/player/saves/PaidOrders.h"
#include "game/player/saves/PlayerSaveData.h"
#include "game/player/statistics/GameStatisticsData.h"
#include "net/account/Protocols.h"
#include "net/account/Responses.h"
#include "net/chat/AIRecords.h"
#include "net/cloud/VersionFile.h"
#include "resources/bundles/PatchManifest.h"
#include "resources/packages/PackageManifest.h"

namespace {

using engine::Files;
using engine::ReadRecord;
using Samples = std::vector<Sample>;

// --- samples ---------------------------------------------------------------------------------------------------

constexpr std::size_t kLargest = 4096;

std::string Packed(const std::string& file) { return BuildFolder() + "/bin/content/assets/" + file; }

Samples Lines(const std::string& file)
{
    Samples samples;
    const std::string text = Files::Read(TestFile(file)).value();
    for (const std::string_view line : engine::Split(text, '\n'))
        if (!line.empty()) samples.push_back({"", std::string(line)});
    return samples;
}

/// "LevelConfig" of "Data/Config/LevelConfig.txt".
std::string TableOf(std::string_view asset)
{
    asset.remove_prefix(asset.rfind('/') + 1);
    return std::string(asset.substr(0, asset.find('.')));
}

// Cuts behind the last row that ends within reach and closes the list and the object again, so the
// sample is still good JSON. This needs the rows to be the last thing in the table. The result may
// exceed kLargest by 3 characters.
std::string FirstRows(const std::string& table)
{
    return table.size() > kLargest ? table.substr(0, table.rfind("},", kLargest) + 1) + "]}" : table;
}

/// The content as it is packed, apart from what is large, or would take its time to log that another asset is missing.
struct Content {
    Content()
    {
        // Encrypted takes its key from these settings, so a Content has to be built before it is
        // called.
        core::FrameworkSettings::Load(BuildFolder() + "/bin/content/settings.json");
        for (const auto& file : std::filesystem::directory_iterator(Packed("Android/ResPackage/DefaultPackage"))) {
            if (file.path().extension() != ".zentra3d") continue;
            std::string bytes = Files::Read(file.path()).value();
            // A bundle that shows its mark is plain, and what stands before the mark is cut off,
            // as SignBundle counts its offsets from there. One without the mark is taken for
            // encrypted.
            const auto start = bytes.find("Bundle01");
            if (start == bytes.npos)
                bytes = core::EncryptFileHelper::DecryptToString(bytes);
            else
                bytes.erase(0, start);
            if (bytes.size() <= kLargest) bundles.push_back({"", bytes});
            Add(*engine::BundleFile::Read(bytes));
        }
    }

    // Tables are cut to size, while other assets that are too large are left out. Assets with
    // links are left out too, except templates, since ReadTemplate answers every request for an
    // asset with false.
    void Add(const engine::BundleFile& bundle)
    {
        for (std::size_t i = 0; i < bundle.Count(); ++i) {
            const auto asset = bundle.Asset(i);
            const std::string bytes(asset->bytes);
            if (asset->kind == ".txt")
                tables.push_back({TableOf(asset->name), FirstRows(bytes)});
            else if (bytes.size() <= kLargest && (asset->links.empty() || asset->kind == ".prefab"))
                OfKind(asset->kind).push_back({asset->kind, bytes});
        }
    }

    Samples& OfKind(std::string_view kind)
    {
        return kind == ".prefab" ? templates : kind == ".png" ? pictures : others;
    }

    Samples bundles, tables, templates, pictures, others;
};

Samples Encrypted(Samples samples)
{
    for (Sample& sample : samples)
        sample.bytes = core::XXTEAHelper::Encrypt(sample.bytes, core::FrameworkSettings::Get().keys.files);
    return samples;
}

Samples Manifests()
{
    auto manifest =
        resources::PackageManifest::Read(Files::Read(Packed("Android/ResPackage/DefaultPackage/1.manifest")).value());
    manifest->bundles.resize(8);
    // The cut to 8 may have dropped bundles that others need, so all of them now need the first,
    // which is still there.
    for (auto& bundle : manifest->bundles) bundle.needs = {manifest->bundles.front().name};
    return {
        {"", manifest->Write()}, {"", "12|1.0.3|0|seed\na|b|0123abcd|512\ndata/config|c|89ef|1024|11"}, {"", "7 89ef"}};
}

Samples Sounds()
{
    std::string wave = engine::WaveHeader(100, 44100);
    engine::AppendWave(wave, std::vector<glm::vec2>(100, glm::vec2(0.5f, -0.25f)));
    return {{".wav", wave}, {".ogg", Files::Read(TestFile("engine/sample/content/Sounds/Tok.ogg")).value()}};
}

// --- checksums -------------------------------------------------------------------------------------------------

template <class T>
T NumberAt(const std::string& bytes, std::size_t at)
{
    T number;
    std::memcpy(&number, bytes.data() + at, sizeof number);
    return number;
}

// Copies bytes as NumberAt does, because a number in a file needn't be aligned for its type.
// Neither checks the range, so callers must make sure that the whole number lies within the bytes.
template <class T>
void PutNumber(std::string& bytes, std::size_t at, T number)
{
    std::memcpy(bytes.data() + at, &number, sizeof number);
}

// The head holds the size of the content at 8 and its checksum at 16. The size may be broken, so
// it is compared with what remains behind the head; adding kHead to a huge one could wrap around.
// In 100 bytes, sizes up to 76 are signed and others left alone.
void SignBundle(std::string& bytes)
{
    constexpr std::size_t kHead = 24;
    if (bytes.size() < kHead) return;
    const auto size = NumberAt<std::uint64_t>(bytes, 8);
    if (size <= bytes.size() - kHead)
        PutNumber(bytes, 16, engine::Checksum(std::string_view(bytes).substr(kHead, size)));
}

void SignPicture(std::string& bytes)
{
    constexpr std::size_t kSignature = 8, kRound = 12;
    // Without min, a missing signature would make npos + 8 wrap around to 7. This way the start
    // lies behind the end and the loop never runs.
    for (auto at = std::min(bytes.find("\x89PNG"), bytes.size()) + kSignature; at + kRound <= bytes.size();) {
        const std::size_t length = __builtin_bswap32(NumberAt<std::uint32_t>(bytes, at));
        if (length > bytes.size() - at - kRound) return;
        boost::crc_32_type sum;
        // The sum covers the chunk's type and data, but not its length. With a length of 13 it
        // spans 17 bytes and is stored at + 21, and the next chunk begins at + 25.
        sum.process_bytes(&bytes[at + 4], length + 4);
        PutNumber<std::uint32_t>(bytes, at + 8 + length, __builtin_bswap32(sum.checksum()));
        at += kRound + length;
    }
}

// A page is a head of 27 bytes, whose last one counts the segments, then a byte with the length of
// each segment, then the segments. Two of 255 and 10 make 27 + 2 + 265 = 294 bytes. If the page
// was cut short, the sum covers what is left.
void SignSound(std::string& bytes)
{
    constexpr std::size_t kHead = 27, kSum = 22;
    for (auto at = bytes.find("OggS"); at != bytes.npos && at + kHead <= bytes.size();
         at = bytes.find("OggS", at + 1)) {
        std::size_t size = kHead + static_cast<unsigned char>(bytes[at + kHead - 1]);
        // The end is fixed before the loop starts, so the lengths added to size don't prolong the
        // walk through the table.
        for (std::size_t i = at + kHead, end = std::min(at + size, bytes.size()); i < end; ++i)
            size += static_cast<unsigned char>(bytes[i]);
        // The format counts the sum's own field as zero; the old sum would else flow into the new
        // one.
        PutNumber<std::uint32_t>(bytes, at + kSum, 0);
        boost::crc_optimal<32, 0x04C11DB7, 0, 0, false, false> sum;
        sum.process_bytes(&bytes[at], std::min(size, bytes.size() - at));
        PutNumber<std::uint32_t>(bytes, at + kSum, sum.checksum());
    }
}

// --- readers ---------------------------------------------------------------------------------------------------

template <class T>
std::optional<T> ReadOwn(const Sample& broken)
{
    return ReadRecord<T>(broken.bytes, {.mustBeOwn = true});
}

// Tries the same bytes as every kind of save, but only PlayerSaveData decides the result. A good
// one is also written back, since odd values may do harm only then.
bool ReadSave(const Sample& broken)
{
    const auto player = ReadOwn<game::PlayerSaveData>(broken);
    if (player) engine::BigInteger::Parse(player->gold);
    ReadOwn<game::LevelData>(broken);
    ReadOwn<game::MapPassData>(broken);
    ReadOwn<game::statistics::GameStatisticsJsonData>(broken);
    ReadOwn<net::VersionFile>(broken);
    game::ReadFormerOrders(broken.bytes);
    return player && !engine::WriteRecord(*player).empty();
}

bool ReadEncrypted(const Sample& broken)
{
    try {
        return !core::EncryptFileHelper::DecryptToString(broken.bytes).empty();
    } catch (const engine::FrameworkException&) {  // as it promises
        return false;
    }
}

bool ReadJson(const Sample& broken)
{
    const engine::Payload payload = engine::ReadPayload(broken.bytes);
    const auto payloads = engine::ReadPayloads(broken.bytes);
    core::Json::ToJson(core::Json::ToObject(broken.bytes));
    engine::ToText(payload);
    return !payload.empty() || payloads;
}

bool ReadTable(const Sample& broken)
{
    const core::TableType* type = core::TableTypes::Get().Find(broken.kind);
    std::vector<engine::RecordError> errors;
    // The comma makes the table be read first and only then asks whether errors were noted. A kind
    // that names no table is refused unread.
    return type && (type->read(broken.bytes, type->form, {.errors = &errors}), errors.empty());
}

bool ReadManifest(const Sample& broken)
{
    const bool isRead = resources::PackageManifest::Read(broken.bytes) ||  //
                        resources::PackageVersion::Read(broken.bytes).Value();
    try {
        // Runs whatever the two readers above said, and its exception refuses the bytes for this
        // format only.
        return resources::PatchManifest(broken.bytes).DicPatchInfo().size() > 0 || isRead;
    } catch (const engine::FrameworkException&) {  // as it promises
        return isRead;
    }
}

bool ReadBundle(const Sample& broken)
{
    const auto bundle = engine::BundleFile::Read(broken.bytes);
    for (std::size_t i = 0; bundle && i < bundle->Count(); ++i) bundle->Asset(i);
    return bundle.has_value();
}

/// Without the assets that it names.
bool ReadTemplate(const Sample& broken)
{
    engine::TemplateObject root;
    return engine::ReadTemplate(broken.bytes, root) && engine::BuildTemplate(root, [](auto&&...) { return false; });
}

// Three blocks of 4096 at 48000 a second last about a quarter of a second, so the short wave of
// Sounds ends and loops many times over.
void Play(const engine::AudioClip& sound)
{
    engine::Mixer mixer(48000);
    const auto voice = std::make_shared<engine::Voice>(sound.Open(), sound.Length() / 2, glm::vec2(1));
    voice->SetLoop(true);
    mixer.Play(voice);
    std::vector<glm::vec2> block(4096);
    for (int blocks = 0; blocks < 3; ++blocks) mixer.Mix(block);
}

// The content types must be registered before, as ReadAll does, for the kind is used without a
// check. Preparing comes first because load is handed its result.
bool ReadAsset(const Sample& broken)
{
    const engine::AssetKind* kind = engine::ContentTypes::Get().FindKind(broken.kind);
    engine::StoredAsset stored{"broken", broken.kind, broken.bytes, {}};
    if (kind->prepare) stored.prepared = kind->prepare(stored);
    const auto asset = kind->load(stored);
    if (const auto sound = std::dynamic_pointer_cast<engine::AudioClip>(asset)) Play(*sound);
    return asset != nullptr;
}

// Whatever passes as IResponseData goes to the handler of each protocol that has one, not just to
// the one it was meant for.
bool ReadAnswer(const Sample& broken)
{
    ReadRecord<net::AIRespondData>(broken.bytes);
    if (!ReadRecord<net::IResponseData>(broken.bytes)) return false;
    for (const net::Protocol& protocol : net::Protocols())
        if (protocol.handler) protocol.handler(broken.bytes);
    return true;
}

}  // namespace

std::vector<Reader> Readers()
{
    const Content content;
    const Samples saves = Lines("readers/saves.txt"), answers = Lines("readers/answers.txt");
    Samples texts = saves;
    texts.insert(texts.end(), answers.begin(), answers.end());
    const Sample products{"", Files::Read(Packed("ProductConfigs.xml")).value()};
    return {
        {"saves", saves, &ReadSave},
        {"encrypted", Encrypted(saves), &ReadEncrypted},
        {"json", texts, &ReadJson},
        {"xml", {products}, [](const Sample& broken) { return engine::ReadXml(broken.bytes).has_value(); }},
        {"tables", content.tables, &ReadTable},
        {"manifests", Manifests(), &ReadManifest},
        {"bundles", content.bundles, &ReadBundle, &SignBundle},
        {"templates", content.templates, &ReadTemplate},
        {"assets", content.others, &ReadAsset},
        {"pictures", content.pictures, &ReadAsset, &SignPicture},
        {"sounds", Sounds(), &ReadAsset, &SignSound},
        {"answers", answers, &ReadAnswer},
    };
}
