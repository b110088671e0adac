/*
 * Packs the content into the built-in files and, if the settings ask for it, into an asset
 * package. Each bundle is compared with what the last run remembered; fresh ones are carried over,
 * the others are made in memory. Only if the whole content shows no mistake are they stored, and
 * then the manifest and the lists are written from the state, which by then covers old and new
 * bundles alike. Packing, storing and finishing all work on that one state, so their order is
 * fixed.
 */
#include "packer/Packer.h"

#include <filesystem>

#include "engine/assets/Manifest.h"
#include "engine/assets/Sprite.h"
#include "engine/audio/AudioClip.h"
#include "engine/base/Files.h"
#include "engine/base/Text.h"
#include "packer/FileTree.h"
#include "packer/JsonCheck.h"
#include "packer/PackageTree.h"
#include "packer/Pictures.h"
#include "packer/TableCheck.h"
#include "packer/TemplateSource.h"
#include "packer/sounds/SoundStore.h"

namespace packer {
namespace {

namespace fs = std::filesystem;
using engine::AssetLink;
using engine::Files;
using engine::TypeBuilder;
using engine::TypeOf;
using resources::PackageBundle;
using resources::PatchElement;

constexpr std::string_view kTables = "data/config.zentra3d";
constexpr std::string_view kBuiltInTables = "Resources/Config/";
constexpr const char *kProjectSetting = "ProjectSetting.json", *kProducts = "ProductConfigs.xml";

// Adds no field to `AssetLink`, only the description that lets a link be written to the state file
// and read again.
struct PackedLink : AssetLink {
    static void Describe(TypeBuilder<PackedLink>& type)
    {
        type.Name("Packer.PackedLink").Field<&PackedLink::text>("text").Field<&PackedLink::bundle>("bundle");
        type.Field<&PackedLink::asset>("asset").Field<&PackedLink::part>("part");
    }
};

/// What is remembered of a bundle, to know next time whether it has to be made anew.
struct PackedBundle {
    // What links call it. Variants share this name and differ in the file, which is the key in
    // `PackState::bundles`.
    std::string name;
    std::map<std::string, std::string> inputs;  ///< each file with its size and time
    // Serve twice: to see whether the targets are still there, and to work out what the bundle
    // needs.
    std::vector<PackedLink> links;
    std::vector<PatchElement> files;      ///< the bundle, and the plain copy of a short sound
    std::vector<PackageBundle> packaged;  ///< the same in the package

    static void Describe(TypeBuilder<PackedBundle>& type)
    {
        type.Name("Packer.PackedBundle")
            .Field<&PackedBundle::name>("name")
            .Field<&PackedBundle::inputs>("inputs")
            .Field<&PackedBundle::links>("links")
            .Field<&PackedBundle::files>("files")
            .Field<&PackedBundle::packaged>("packaged");
    }
};

struct PackState {
    std::string rules;  ///< this very program and its settings: with them everything changes
    std::map<std::string, PackedBundle> bundles;

    static void Describe(TypeBuilder<PackState>& type)
    {
        type.Name("Packer.PackState").Field<&PackState::rules>("rules").Field<&PackState::bundles>("bundles");
    }
};

// Gives "" for a file that isn't there. An optional input that was absent last time and still is
// compares as equal; once it appears, its bundle is made anew.
std::string StampOf(const std::string& path)
{
    std::error_code error;
    const auto time = fs::last_write_time(path, error).time_since_epoch().count();
    const auto size = fs::file_size(path, error);
    return error ? "" : fmt::format("{} {}", size, time);
}

/// "LoadingUI/Slider" again, in the source that the object was made from.
const engine::TemplateObject& SourceOf(const engine::SceneObject& object, const engine::TemplateObject& root)
{
    // Climbs to the root and comes back down by sibling indices, so it holds only while the built
    // object has its children in the order of the source.
    const engine::SceneObject* parent = object.Parent();
    return parent ? SourceOf(*parent, root).children[object.SiblingIndex()] : root;
}

class Packing {
public:
    // With a name there is no "pack.json": the folder stays empty, which makes `FileTree` write
    // plain bundles, and the checks that need the whole game are left out.
    Packing(const std::string& content, const std::string& output, const std::string& name)
        : settings(name.empty() ? PackSettings::Load(content, mistakes) : PackSettings{.game = name}),
          sources(content, mistakes),
          sounds(content, output + ".sounds"),
          tree(output, settings),
          package(tree, settings),
          stateFile(output + ".packed"),
          isWholeGame(name.empty())
    {
    }

    PackResult Run()
    {
        // Going on without content would finish the tree with a list that names next to nothing,
        // and files that are no longer listed get deleted.
        if (sources.Bundles().empty()) return {.mistakes = {sources.Folder() + ": there is no content"}};
        const std::string oldText = Files::Read(stateFile).value_or("");
        // A state that is missing or can't be read counts as empty, so all bundles are made anew.
        const PackState old = engine::ReadRecord<PackState>(oldText).value_or(PackState());
        // The running program is part of the rules, since a changed packer may make other bytes
        // from the same sources.
        state.rules = StampOf("/proc/self/exe") + "; " + engine::WriteRecord(settings);
        std::map<std::string, std::string> made;
        for (const auto& [file, bundle] : sources.Bundles()) {
            const auto last = old.bundles.find(file);
            if (old.rules == state.rules && last != old.bundles.end() && IsFresh(bundle, last->second))
                state.bundles.insert(*last);
            else
                made[file] = PackBundle(bundle);
        }
        // Done in every run, fresh bundles or not: a template that is gone has no source left to
        // complain about it.
        if (isWholeGame) CheckTemplates();
        const std::string project = Read(kProjectSetting);
        if (!project.empty()) CheckJson(kProjectSetting, project, mistakes);
        result.mistakes = mistakes.Lines();
        result.missing = mistakes.Missing();
        result.packed = static_cast<int>(made.size());
        // Up to here nothing has gone into the tree, and the state isn't saved either. So bundles
        // with mistakes are made again next time and tell them again.
        if (!mistakes.Empty()) return result;

        for (auto& [file, bytes] : made) Store(file, std::move(bytes));
        Finish(project);
        // Comes last because `Store` still adds the files of each bundle to the state.
        if (const std::string text = engine::WriteRecord(state); text != oldText) Files::Write(stateFile, text);
        return result;
    }

private:
    bool IsFresh(const SourceBundle& bundle, const PackedBundle& last) const
    {
        // A file that has joined an asset has no stamp yet, and comparing the old stamps alone
        // wouldn't show it.
        for (const Source& source : bundle.assets)
            for (const std::string& file : source.files)
                if (!last.inputs.contains(file)) return false;
        // `Store` remembers no file for this bundle, so the check of the files below can't notice
        // that it is gone.
        if (bundle.file == FileTree::kBuiltIn && !tree.HasBuiltIn()) return false;
        return std::all_of(last.files.begin(), last.files.end(), [&](auto& file) { return tree.Has(file); }) &&
               std::all_of(last.packaged.begin(), last.packaged.end(), [&](auto& file) { return package.Has(file); }) &&
               std::all_of(last.inputs.begin(), last.inputs.end(),
                           [&](const auto& input) { return Stamp(input.first) == input.second; }) &&
               std::all_of(last.links.begin(), last.links.end(), [&](auto& link) { return sources.Has(link); });
    }
    std::string Stamp(const std::string& file) const { return StampOf(sources.Folder() + '/' + file); }
    std::string Read(const std::string& file) const { return Files::Read(sources.Folder() + '/' + file).value_or(""); }

    std::string PackBundle(const SourceBundle& bundle)
    {
        PackedBundle& packed = state.bundles[bundle.file];
        packed.name = bundle.name;
        std::vector<std::string> contents;
        std::vector<engine::StoredAsset> assets;
        for (const Source& source : bundle.assets) {
            std::set<std::string> inputs(source.files.begin(), source.files.end());
            // Counts as an input of each asset, so a changed colour or size makes the bundles
            // anew, even those that don't use it.
            inputs.insert(Look::kFile);
            engine::StoredAsset& asset = assets.emplace_back();
            asset.name = source.name;
            asset.kind = source.kind;
            contents.push_back(PackAsset(source, asset.links, inputs));
            for (const AssetLink& link : asset.links) packed.links.push_back({link});
            // Stamped only after packing, which may have added further inputs, such as those of a
            // template that is placed in another.
            for (const std::string& input : inputs) packed.inputs[input] = Stamp(input);
        }
        if (bundle.file == kTables) {
            std::set<std::string> inputs;
            // The tables are checked against other files too. Those become inputs of this bundle,
            // so that a change in them brings the check back although no table has changed.
            result.heard = CheckTables(sources, bundle, mistakes, inputs, &sounds);
            for (const std::string& input : inputs) packed.inputs[input] = Stamp(input);
        }
        // Set only now that `contents` has stopped growing: growth moves the strings, and whatever
        // points into them would be left hanging.
        for (std::size_t i = 0; i < assets.size(); ++i) assets[i].bytes = contents[i];
        return engine::BundleFile::Write(bundle.name, assets);
    }

    std::string PackAsset(const Source& source, std::vector<AssetLink>& links, std::set<std::string>& inputs)
    {
        const engine::AssetKind& kind = *engine::ContentTypes::Get().FindKind(source.kind);
        // Handed to the readers of templates and records, which call it for their values. It sets
        // nothing; it tells whether the asset exists and notes each link once, and from these
        // notes the needs of the bundle follow later.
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
        if (kind.type == &TypeOf<engine::AudioClip>()) return sounds.Get(source, mistakes).bytes;
        const std::string bytes = Read(source.path);
        // Returns before the checks that would read the text again and stumble over the same
        // fault. The bytes don't matter then, as the mistake keeps them from being stored.
        if (source.path.ends_with(".json") && !CheckJson(source.path, bytes, mistakes)) return bytes;
        if (source.path.starts_with(kBuiltInTables)) CheckTable(sources, source, mistakes);
        // Also what finds the links of a record, so leaving it out would lose needs and not just a
        // check.
        if (kind.isRecord) CheckRecord(source, *kind.type, bytes, link);
        return bytes;
    }

    std::string PackTemplate(const Source& source, const engine::AssetLinker& link, std::set<std::string>& inputs)
    {
        // If reading the source adds a mistake, the tree may have gaps, and the rules would only
        // complain about what follows from them.
        const std::size_t before = mistakes.Count();
        const engine::TemplateObject root = ReadTemplateSource(sources, source, mistakes, inputs);
        const bool isWhole = mistakes.Count() == before;
        std::vector<engine::TemplateError> errors;
        // The object is built for its errors, its links and the rules; what gets stored is written
        // from the source.
        const auto built = engine::BuildTemplate(root, link, &errors);
        for (const auto& [object, component, fields, error] : errors)
            if (fields->file == source.path)  // the others are told by the templates that are placed here
                mistakes.Add(fields->file, fields->line + error.line - 1,
                             fmt::format("{} {}{}{} {}", object, component, error.place.empty() ? "" : ".", error.place,
                                         error.problem));
        if (isWhole) AskRules(source, root, *built);
        return engine::WriteTemplate(root);
    }

    void AskRules(const Source& source, const engine::TemplateObject& root, const engine::SceneObject& built)
    {
        // Rules see the built object, but the mistake has to name the file and line it came from,
        // which can be those of another template placed in this one.
        const auto complain = [&](const engine::SceneObject& object, const std::string& problem) {
            const engine::TemplateObject& place = SourceOf(object, root);
            mistakes.Add(place.file, place.line, object.Path() + " " + problem);
        };
        for (const engine::TemplateRule& rule : engine::ContentTypes::Get().rules) {
            // An empty name fits all templates and one with a slash at its end fits a folder:
            // "ui/" takes all that begins with "ui/". Otherwise the name together with the kind
            // must match exactly.
            const bool isFolder = rule.templates.empty() || rule.templates.ends_with('/');
            if (isFolder ? source.name.starts_with(rule.templates) : source.name == rule.templates + source.kind)
                rule.check(built, complain);
        }
    }

    /// Who asks something of one template, will load it.
    void CheckTemplates()
    {
        for (const auto& [name, check] : engine::ContentTypes::Get().rules)
            if (!name.empty() && !name.ends_with('/') && !sources.FindSource(name, TypeOf<engine::Template>()))
                mistakes.Add(name + ".prefab.json", 1, "is missing, and the program loads it");
    }

    void CheckRecord(const Source& source, const engine::Type& type, std::string_view json,
                     const engine::AssetLinker& link)
    {
        const auto record = type.Create<engine::Asset>();
        std::vector<engine::RecordError> errors;
        // The cast to `void*` gives the start of the whole object, which needn't be where its
        // `Asset` part begins. The record is thrown away afterwards.
        if (!engine::ReadRecord(type, dynamic_cast<void*>(record.get()), json, {&errors, link}))
            errors.push_back({1, "", "is no JSON object"});
        for (const auto& error : errors) mistakes.Add(source.path, error.line, error.place + " " + error.problem);
    }

    // --- the built-in files

    void Store(const std::string& name, std::string bytes)
    {
        // Stands outside the game's folder and is in neither the list nor the package, so nothing
        // is noted in the state.
        if (name == FileTree::kBuiltIn) return tree.Write(name, bytes);
        PackedBundle& packed = state.bundles[name];
        const SourceBundle& source = sources.Bundles().at(name);
        if (settings.package && packed.name == name) {  // variants belong to the other road
            std::vector<std::string> assets;
            for (const Source& asset : source.assets) assets.push_back(asset.name);
            // Has to come before `tree.AddBundle`, which takes the bytes away. The bundle stays
            // first in `packaged`, ahead of its sounds; the needs rely on that.
            packed.packaged = {package.AddBundle(name, bytes, std::move(assets))};
        }
        packed.files = {tree.AddBundle(name, std::move(bytes))};
        if (!name.starts_with(Sources::kShortSounds)) return;
        for (const Source& sound : source.assets) {
            const std::string plain = sounds.Get(sound, mistakes).bytes;
            packed.files.push_back(tree.AddPlain(sound.name, plain));
            if (settings.package) packed.packaged.push_back(package.AddSound(sound.name, plain));
        }
    }

    void Finish(const std::string& project)
    {
        // The manifest is a bundle too, named after the game. It can be made only now, because it
        // needs the links of all bundles.
        std::vector<PatchElement> files{tree.AddBundle(settings.game, PackManifest())};
        // Includes the bundles that were carried over; if they were left out, the new list
        // wouldn't name them.
        for (const auto& [name, bundle] : state.bundles)
            files.insert(files.end(), bundle.files.begin(), bundle.files.end());
        if (!project.empty()) tree.Write(kProjectSetting, project);
        if (const std::string products = Read(kProducts); !products.empty()) tree.Write(kProducts, products);
        if (settings.package) FinishPackage();
        // Goes after all other files, since it replaces the list and then deletes what is no
        // longer named.
        tree.Finish(files);
        result.written = tree.Written();
        // Added straight to the result, for the mistakes were copied into it before anything was
        // written.
        if (!tree.Failure().empty()) result.mistakes.push_back(tree.Failure() + ": can't be written");
    }

    void FinishPackage()
    {
        std::vector<PackageBundle> bundles;
        for (const auto& [file, packed] : state.bundles) {
            const std::size_t place = bundles.size();
            bundles.insert(bundles.end(), packed.packaged.begin(), packed.packaged.end());
            // Only the bundle has needs, not the plain sounds behind it. Variants and the built-in
            // bundle have nothing packaged and are passed over.
            if (!packed.packaged.empty()) bundles[place].needs = PackagedNeeds(packed, file);
        }
        package.Finish(std::move(bundles));
    }

    std::vector<std::string> PackagedNeeds(const PackedBundle& bundle, const std::string& file) const
    {
        std::vector<std::string> needs, names;
        AddNeeds(bundle, file, needs);
        // Needs come as file names, possibly of variants. The package holds plain bundles alone,
        // so each is traced to the file that bears its common name, and dropped if there is none.
        for (const std::string& needed : needs) {
            const auto plain = state.bundles.find(state.bundles.at(needed).name);
            if (plain != state.bundles.end()) names.push_back(plain->second.packaged.front().name);
        }
        return names;
    }

    std::string PackManifest() const
    {
        engine::Manifest manifest;
        for (const auto& [file, bundle] : state.bundles) {
            if (file == FileTree::kBuiltIn) continue;
            // Makes an entry even for a bundle that needs nothing.
            std::vector<std::string>& needs = manifest.dependencies[file];
            AddNeeds(bundle, file, needs);
            if (bundle.name != file) manifest.variants.push_back(file);
        }
        const std::string bytes = engine::WriteRecord(manifest);
        const engine::StoredAsset asset{std::string(engine::Manifest::kName), ".manifest", bytes, {}};
        return engine::BundleFile::Write(settings.game, {&asset, 1});
    }

    /// Whatever is needed by something that is needed comes before it.
    void AddNeeds(const PackedBundle& bundle, const std::string& whose, std::vector<std::string>& needs) const
    {
        for (const AssetLink& link : bundle.links) {
            // Takes the first file whose bundle has that name. It must find one, so the state has
            // to hold all bundles, fresh ones included, before this is called.
            const auto needed = std::find_if(state.bundles.begin(), state.bundles.end(),
                                             [&](const auto& each) { return each.second.name == link.bundle; });
            // A circle may lead back to the bundle that asks, which mustn't need itself.
            if (needed->first == whose || needed->first == FileTree::kBuiltIn) continue;
            if (std::find(needs.begin(), needs.end(), needed->first) != needs.end()) continue;
            needs.push_back(needed->first);  // stands there already, should it need itself
            AddNeeds(needed->second, whose, needs);
            const auto place = std::find(needs.begin(), needs.end(), needed->first);
            // Moves the name behind all that its own needs have added. If A needs B and D, and B
            // needs C, the list grows from B to B, C, is turned to C, B, and ends as C, B, D.
            std::rotate(place, place + 1, needs.end());
        }
    }

    // The order matters, as members are made from top to bottom: settings and sources already
    // report mistakes while they are made, and the trees keep references to the settings.
    Mistakes mistakes;
    const PackSettings settings;
    const Sources sources;
    const SoundStore sounds;
    FileTree tree;
    PackageTree package;
    const std::string stateFile;
    const bool isWholeGame;
    PackState state;
    PackResult result;
};

}  // namespace

PackResult Pack(const std::string& content, const std::string& output, const std::string& name)
{
    return Packing(content, output, name).Run();
}

}  // namespace packer
