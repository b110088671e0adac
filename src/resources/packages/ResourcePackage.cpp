/*
 * Turns a location into a loaded asset or scene: looks it up in the manifest, starts or joins the
 * reads of the bundles behind it, waits for them and takes the asset out of the first. The async
 * and the sync way share these steps, and scenes go through the async one. The map `open` ties
 * them together: an entry is made when a read starts and goes when the read has failed or the
 * bundle is closed, and the count of pointers to it tells whether somebody still holds it.
 */
#include "resources/packages/ResourcePackage.h"

#include <algorithm>
#include <set>

#include "core/log/CLog.h"
#include "engine/assets/Scenes.h"
#include "engine/base/FrameworkException.h"
#include "engine/tasks/Wait.h"

namespace resources {

using core::CLog;

// `FindNewest` is asked of the member, since `stored` has been moved from by then; this needs
// `files` to be declared before `manifest`.
ResourcePackage::ResourcePackage(PackageFiles stored) : files(std::move(stored)), manifest(files.FindNewest())
{
    if (!manifest) throw engine::FrameworkException("there is no package");
    files.Tidy(*manifest);
}

ResourcePackage::~ResourcePackage()
{
    StopTasks();
    for (const auto& [name, bundle] : open) {
        bundle->load->Drop();
        if (engine::Bundle* opened = bundle->load->Get()) opened->Unload(engine::Bundle::Objects::Unload);
    }
}

// --- opening ---------------------------------------------------------------------------------------------------

ResourcePackage::Bundles ResourcePackage::Open(const std::string& location)
{
    const PackageBundle* main = manifest->Locate(location).bundle;
    if (!main) {
        CLog::Error("the package has no " + location);
        return {};
    }
    // The bundle with the asset goes first, as Take relies on it. Only its own `needs` are walked,
    // not theirs in turn, and each name must be in the manifest because the result of `Find` is
    // dereferenced directly.
    Bundles bundles{Open(*main)};
    for (const std::string& needed : main->needs) bundles.push_back(Open(*manifest->Find(needed)));
    // One null spoils the list: {main, a, null} becomes {}. What was opened on the way stays in
    // `open` for later loads.
    return std::count(bundles.begin(), bundles.end(), nullptr) == 0 ? bundles : Bundles();
}

std::shared_ptr<ResourcePackage::OpenBundle> ResourcePackage::Open(const PackageBundle& bundle)
{
    // An entry may still be on its way; a second load then shares that read instead of starting
    // another.
    if (const auto known = open.find(bundle.name); known != open.end()) return known->second;
    try {
        const std::string path = files.PathOf(bundle);
        if (path.empty()) throw engine::FrameworkException("is not on this device");
        // The right side of an assignment is evaluated first, so when Read throws, no null entry
        // is left under this name and the next call tries again.
        return open[bundle.name] = std::make_shared<OpenBundle>(bundle, Read(bundle, path));
    } catch (const engine::FrameworkException& failure) {
        CLog::Error(bundle.name + ": " + failure.what());
        files.Drop(bundle);
        return nullptr;
    }
}

std::shared_ptr<engine::BundleLoad> ResourcePackage::Read(const PackageBundle& bundle, const std::string& path) const
{
    engine::Assets& assets = engine::Assets::Get();
    const PackageDecryptionServices::FileInfo info{bundle.name, path};
    switch (bundle.method) {
        case LoadMethod::FileOffset:
            return assets.OpenFile(path, decryption.LoadFromFileOffset(info));
        case LoadMethod::Memory:
            return assets.OpenBytes(decryption.LoadFromMemory(info));
        case LoadMethod::Stream:
            return assets.OpenStream(decryption.LoadFromStream(info));
        case LoadMethod::Plain:
            break;
    }
    throw engine::FrameworkException("is no bundle");
}

/// False, with a line for each that isn't: the next load reads it again.
bool ResourcePackage::AreWhole(const Bundles& bundles)
{
    // An empty list is a failure that Open has already logged. The reads must be done by now,
    // since a bundle without a result counts as failed.
    bool whole = !bundles.empty();
    for (const auto& bundle : bundles) {
        if (bundle->load->Get()) continue;
        whole = false;
        // Two loads can wait for the same failed read: the first erases the entry, the second
        // finds none and stays silent. The pointers in `bundles` keep the object alive after the
        // erase.
        if (open.erase(bundle->listed.name) == 0) continue;  // somebody else has told it
        CLog::Error(bundle->listed.name + ": " + bundle->load->Error());
        files.Drop(bundle->listed);
    }
    return whole;
}

// --- loads -----------------------------------------------------------------------------------------------------

ResourcePackage::Handle ResourcePackage::LoadAssetAsync(const std::string& location, Loaded loaded, Arguments arguments)
{
    const auto load = std::make_shared<LoadHandle>(std::move(loaded), std::move(arguments));
    Load(load, location);
    return load;
}

engine::Task<> ResourcePackage::Load(Handle load, std::string location)
{
    const Bundles bundles = Open(location);
    // Waits a frame even if nothing has to be read, so the caller has the handle before the answer
    // arrives. Meanwhile `bundles` keeps the count of pointers up, and CloseThoseUnusedForLong
    // leaves them open.
    do co_await engine::NextFrame();
    while (std::any_of(bundles.begin(), bundles.end(), [](const auto& each) { return !each->load->Done(); }));
    LoadHandle::End(load, Take(location, bundles));
}

ResourcePackage::Handle ResourcePackage::LoadAssetSync(const std::string& location)
{
    const auto load = std::make_shared<LoadHandle>(Loaded());
    const Bundles bundles = Open(location);
    for (const auto& bundle : bundles) engine::Assets::Get().EndNow(*bundle->load);
    LoadHandle::End(load, Take(location, bundles));
    return load;
}

LoadHandle::Result ResourcePackage::Take(const std::string& location, const Bundles& bundles)
{
    if (!AreWhole(bundles)) return {};
    const auto& main = bundles.front();
    engine::Bundle* bundle = main->load->Get();
    const auto asset = bundle->LoadAsset<engine::Asset>(manifest->Locate(location).asset);
    if (!asset) files.Drop(main->listed);
    // The empty lambda is there for its capture, a copy of the pointer that keeps the count above
    // one. The needed bundles aren't captured; BundlesInUse adds them through `needs`.
    return {asset, bundle, [main] {}};  // the handle holds it
}

ResourcePackage::Handle ResourcePackage::LoadSceneAsync(const std::string& location, Loaded loaded, Arguments arguments)
{
    const auto load = std::make_shared<LoadHandle>(std::move(loaded), std::move(arguments));
    LoadScene(load, location);
    return load;
}

engine::Task<> ResourcePackage::LoadScene(Handle load, std::string location)
{
    const Handle found = LoadAssetAsync(location);
    co_await engine::Done(found);
    LoadHandle::Result result;
    if (engine::Bundle* bundle = found->Failed() ? nullptr : found->GetBundle()) {
        const auto original = found->Get<engine::Asset>();
        const auto scene = engine::Scenes::Get().LoadAsync(*bundle, original->Name());
        co_await engine::Done(scene);
        // Chains the owners: this result holds `found`, whose result holds the bundle. If the
        // scene fails, `result` stays empty.
        if (!scene->Failed()) result = {original, bundle, [found] {}};
    }
    LoadHandle::End(load, std::move(result));
}

bool ResourcePackage::IsOpen(const std::string& location) const
{
    const PackageBundle* main = manifest->Locate(location).bundle;
    const auto isRead = [this](const std::string& name) {
        const auto known = open.find(name);
        return known != open.end() && known->second->load->Get();
    };
    return main && isRead(main->name) && std::all_of(main->needs.begin(), main->needs.end(), isRead);
}

std::string ResourcePackage::GetBundleName(const std::string& location) const
{
    const PackageBundle* bundle = manifest->Locate(location).bundle;
    return bundle ? bundle->name : "";
}

core::DebugReport ResourcePackage::GetDebugReport() const
{
    core::DebugReport report;
    report.FrameCount = static_cast<int>(engine::Clock::Frame());
    report.BundleCount = static_cast<int>(open.size());
    for (const auto& [name, bundle] : open) {
        const engine::Bundle* opened = bundle->load->Get();
        core::DebugProviderInfo& info = report.ProviderInfos.emplace_back();
        info.BundleName = name;
        // The map's own pointer is taken off and assets in use add one: two holders and an asset
        // in use give 3 - 1 + 1 = 3.
        info.RefCount = static_cast<int>(bundle.use_count()) - 1 + (opened && opened->IsInUse());
        info.DependCount = static_cast<int>(bundle->listed.needs.size());
    }
    return report;
}

// --- closing ---------------------------------------------------------------------------------------------------

void ResourcePackage::UnloadUnusedAssets()
{
    // One closing task at a time: while it runs, further calls change nothing.
    if (!std::exchange(isClosing, true)) CloseUnused();
}

engine::Task<> ResourcePackage::CloseUnused()
{
    do co_await engine::UnscaledSeconds(1);
    while (CloseThoseUnusedForLong());
    isClosing = false;
}

/// False once nothing unused is left. What only a closed bundle has held is free a moment later.
bool ResourcePackage::CloseThoseUnusedForLong()
{
    constexpr double kStaysOpen = 60;
    const std::set<std::string_view> used = BundlesInUse();
    const double now = engine::Clock::Unscaled();
    // A name in use gets `now`, so it survives the erase below and the views in `used` stay valid.
    // A bundle last seen in use at 100 is kept at 159 and closed at 160.
    for (const auto& [name, bundle] : open)
        if (used.contains(name)) bundle->lastUse = now;
    std::erase_if(open, [&](const auto& each) {
        if (now - each.second->lastUse < kStaysOpen) return false;
        if (engine::Bundle* bundle = each.second->load->Get()) bundle->Unload(engine::Bundle::Objects::Unload);
        return true;
    });
    return used.size() < open.size();
}

std::set<std::string_view> ResourcePackage::BundlesInUse() const
{
    std::set<std::string_view> used;
    for (const auto& [name, bundle] : open) {
        const engine::Bundle* opened = bundle->load->Get();
        // The map holds one pointer itself, hence more than one. A read that isn't done counts as
        // held, so it isn't closed halfway.
        const bool isHeld = bundle.use_count() > 1 || !bundle->load->Done() || (opened && opened->IsInUse());
        if (!isHeld) continue;
        used.insert(name);
        used.insert(bundle->listed.needs.begin(), bundle->listed.needs.end());
    }
    return used;
}

}  // namespace resources
