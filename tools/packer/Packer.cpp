#include "packer/Packer.h"

#include <filesystem>

#include "engine/assets/Manifest.h"
#include "engine/assets/Sprite.h"
#include "engine/base/Files.h"
#include "packer/Pictures.h"
#include "packer/TemplateSource.h"

namespace packer {
namespace {

namespace fs = std::filesystem;
using engine::AssetLink;
using engine::Files;
using engine::TypeBuilder;
using engine::TypeOf;

/// What is remembered of a bundle, to know next time whether it has to be made anew.
struct PackedBundle {
    std::string name;
    std::map<std::string, std::string> inputs;  ///< each file with its size and time
    std::vector<AssetLink> links;

    static void Describe(TypeBuilder<PackedBundle>& type)
    {
        type.Name("Packer.PackedBundle")
            .Field<&PackedBundle::name>("name")
            .Field<&PackedBundle::inputs>("inputs")
            .Field<&PackedBundle::links>("links");
    }
};

struct PackState {
    std::string packer;  ///< this very program: with its classes the rules change
    std::map<std::string, PackedBundle> bundles;

    static void Describe(TypeBuilder<PackState>& type)
    {
        type.Name("Packer.PackState").Field<&PackState::packer>("packer").Field<&PackState::bundles>("bundles");
    }
};

std::string StampOf(const std::string& path)
{
    std::error_code error;
    const auto time = fs::last_write_time(path, error).time_since_epoch().count();
    const auto size = fs::file_size(path, error);
    return error ? "" : fmt::format("{} {}", size, time);
}

class Packing {
public:
    Packing(const std::string& content, std::string output, std::string manifestName)
        : sources(content, mistakes), output(std::move(output)), manifestName(std::move(manifestName))
    {
    }

    PackResult Run()
    {
        if (sources.Bundles().empty()) return {{sources.Folder() + ": there is no content"}};
        const std::string stateFile = output + "/.packed";
        const std::string oldText = Files::Read(stateFile).value_or("");
        const PackState old = engine::ReadRecord<PackState>(oldText).value_or(PackState());
        state.packer = StampOf("/proc/self/exe");
        std::map<std::string, std::string> made;
        for (const auto& [file, bundle] : sources.Bundles()) {
            const auto last = old.bundles.find(file);
            if (old.packer == state.packer && last != old.bundles.end() && IsFresh(bundle, last->second))
                state.bundles.insert(*last);
            else
                made[file] = PackBundle(bundle);
        }
        result.mistakes = mistakes.Lines();
        result.packed = static_cast<int>(made.size());
        if (!mistakes.Empty()) return result;

        for (const auto& [file, bytes] : made) Write(output + '/' + file, bytes);
        Write(output + '/' + manifestName, PackManifest());
        Write(stateFile, engine::WriteRecord(state));
        for (const auto& [file, bundle] : old.bundles)
            if (!state.bundles.contains(file)) Files::Delete(output + '/' + file);
        return result;
    }

private:
    bool IsFresh(const SourceBundle& bundle, const PackedBundle& last) const
    {
        for (const Source& source : bundle.assets)
            for (const std::string& file : source.files)
                if (!last.inputs.contains(file)) return false;
        return Files::Exists(output + '/' + bundle.file) &&
               std::all_of(last.inputs.begin(), last.inputs.end(),
                           [&](const auto& input) { return Stamp(input.first) == input.second; }) &&
               std::all_of(last.links.begin(), last.links.end(), [&](auto& link) { return sources.Has(link); });
    }
    std::string Stamp(const std::string& file) const { return StampOf(sources.Folder() + '/' + file); }

    std::string PackBundle(const SourceBundle& bundle)
    {
        PackedBundle& packed = state.bundles[bundle.file];
        packed.name = bundle.name;
        std::vector<std::string> contents;
        std::vector<engine::StoredAsset> assets;
        for (const Source& source : bundle.assets) {
            std::set<std::string> inputs(source.files.begin(), source.files.end());
            engine::StoredAsset& asset = assets.emplace_back();
            asset.name = source.name;
            asset.kind = source.kind;
            contents.push_back(PackAsset(source, asset.links, inputs));
            packed.links.insert(packed.links.end(), asset.links.begin(), asset.links.end());
            for (const std::string& input : inputs) packed.inputs[input] = Stamp(input);
        }
        for (std::size_t i = 0; i < assets.size(); ++i) assets[i].bytes = contents[i];
        return engine::BundleFile::Write(bundle.name, assets);
    }

    std::string PackAsset(const Source& source, std::vector<AssetLink>& links, std::set<std::string>& inputs)
    {
        const engine::AssetKind& kind = *engine::ContentTypes::Get().FindKind(source.kind);
        const auto link = [&](const engine::ValueType& type, void*, std::string_view text) {
            if (type.kind != engine::ValueKind::Asset) return false;
            const auto found = sources.Find(text, *type.type());
            const bool isNew = found && std::none_of(links.begin(), links.end(), [&](const AssetLink& each) {
                                   return each.text == found->text && each.asset == found->asset;
                               });
            if (isNew) links.push_back(*found);
            return found.has_value();
        };
        if (kind.type->Is(TypeOf<engine::Template>())) return PackTemplate(source, link, inputs);
        if (kind.type == &TypeOf<engine::Texture>()) return PackTexture(sources, source, mistakes);
        if (kind.type == &TypeOf<engine::Atlas>()) return PackAtlas(sources, source, mistakes);
        const std::string bytes = Files::Read(sources.Folder() + '/' + source.path).value_or("");
        if (kind.isRecord) CheckRecord(source, *kind.type, bytes, link);
        return bytes;
    }

    std::string PackTemplate(const Source& source, const engine::AssetLinker& link, std::set<std::string>& inputs)
    {
        const engine::TemplateObject root = ReadTemplateSource(sources, source, mistakes, inputs);
        std::vector<engine::TemplateError> errors;
        engine::BuildTemplate(root, link, &errors);
        for (const auto& [object, component, fields, error] : errors)
            mistakes.Add(fields->file, fields->line + error.line - 1,
                         fmt::format("{} {}{}{} {}", object, component, error.place.empty() ? "" : ".", error.place,
                                     error.problem));
        return engine::WriteTemplate(root);
    }

    void CheckRecord(const Source& source, const engine::Type& type, std::string_view json,
                     const engine::AssetLinker& link)
    {
        const auto record = type.Create<engine::Asset>();
        std::vector<engine::RecordError> errors;
        if (!engine::ReadRecord(type, dynamic_cast<void*>(record.get()), json, {&errors, link}))
            errors.push_back({1, "", "is no whole JSON object"});
        for (const auto& error : errors) mistakes.Add(source.path, error.line, error.place + " " + error.problem);
    }

    // --- manifest

    std::string PackManifest() const
    {
        engine::Manifest manifest;
        for (const auto& [file, bundle] : state.bundles) {
            std::vector<std::string>& needs = manifest.dependencies[file];
            AddNeeds(bundle, file, needs);
            if (bundle.name != file) manifest.variants.push_back(file);
        }
        const std::string bytes = engine::WriteRecord(manifest);
        const engine::StoredAsset asset{std::string(engine::Manifest::kName), ".manifest", bytes, {}};
        return engine::BundleFile::Write(manifestName, {&asset, 1});
    }

    /// Whatever is needed by something that is needed comes before it.
    void AddNeeds(const PackedBundle& bundle, const std::string& whose, std::vector<std::string>& needs) const
    {
        for (const AssetLink& link : bundle.links) {
            const auto needed = std::find_if(state.bundles.begin(), state.bundles.end(),
                                             [&](const auto& each) { return each.second.name == link.bundle; });
            if (needed->first == whose || std::find(needs.begin(), needs.end(), needed->first) != needs.end()) continue;
            needs.push_back(needed->first);  // stands there already, should it need itself
            AddNeeds(needed->second, whose, needs);
            const auto place = std::find(needs.begin(), needs.end(), needed->first);
            std::rotate(place, place + 1, needs.end());
        }
    }

    void Write(const std::string& path, const std::string& bytes)
    {
        if (Files::Read(path) == bytes) return;
        Files::CreateFolders(path.substr(0, path.rfind('/')));
        // One step for whoever reads it meanwhile; after a power failure one packs again.
        if (!Files::Write(path + ".new", bytes) || !Files::Move(path + ".new", path))
            result.mistakes.push_back(path + ": can't be written");
        ++result.written;
    }

    Mistakes mistakes;
    const Sources sources;
    const std::string output;
    const std::string manifestName;
    PackState state;
    PackResult result;
};

}  // namespace

PackResult Pack(const std::string& content, const std::string& output, const std::string& manifestName)
{
    return Packing(content, output, manifestName).Run();
}

}  // namespace packer
