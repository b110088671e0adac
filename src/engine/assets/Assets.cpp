/*
 * Loads bundles in the background and finds the assets in them. The open functions queue a
 * BundleLoad, whose bytes the worker reads and parses; Pump, once a frame, ends the loads that are
 * ready, and Finish then adds the bundle to the open ones. Find resolves links against these and
 * the built-in set. A sprite whose atlas isn't there yet is handed out unbound and kept in a
 * waiting list until BindSprites or an answer from outside supplies the atlas.
 */
#include "engine/assets/Assets.h"

#include <istream>
#include <iterator>
#include <set>

#include "engine/assets/ContentTypes.h"
#include "engine/base/Actions.h"
#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "engine/base/Locator.h"
#include "engine/base/Log.h"
#include "engine/base/Paths.h"
#include "engine/base/Text.h"

namespace engine {

Assets::Assets()
{
    // Needs a living Actions, which is why Player has to declare its actions before its assets.
    Actions::Get().Add({"slow", "SECONDS: holds back every load that begins from now on",
                        [](const std::vector<std::string>& arguments) {
                            // Without an argument the delay goes back to 0; loads already queued
                            // keep the one they began with.
                            Assets::Get().SetSlow(arguments.empty() ? 0 : std::stod(arguments.front()));
                        }});
}

Assets::~Assets() = default;

// --- loads -----------------------------------------------------------------------------------------------------

float Load::Progress() const
{
    // Only an artificial delay gives a span: with 4 seconds of it, 1 second in, this is 0.25. It
    // stays at 0.99 at most until the load is done, and at 0 if there is no delay.
    if (done) return 1;
    const double span = due - begun;
    return span > 0 ? static_cast<float>(std::clamp((Clock::Unscaled() - begun) / span, 0.0, 0.99)) : 0;
}

void Assets::Enter(std::shared_ptr<Load> load)
{
    load->begun = Clock::Unscaled();
    load->due = load->begun + slow;
    loads.push_back(std::move(load));
}

void Assets::Pump()
{
    // Bundles closed since the last Pump are freed here, when none of their code should be running
    // any more.
    closed.clear();
    BindSprites();
    // What begins meanwhile waits for the next frame.
    const std::vector<std::shared_ptr<Load>> running = loads;
    // Walks the copy, since Finish may queue further loads and so change the list itself.
    for (const auto& load : running) {
        // The done flag is asked again because one load's Finish may have ended another by EndNow.
        // The due time comes before IsReady, so a load held back doesn't make the frame wait for
        // the disk.
        if (!load->done && Clock::Unscaled() >= load->due && load->IsReady(steady)) End(*load);
    }
    std::erase_if(loads, [](const auto& load) { return load->Done(); });
}

void Assets::EndNow(Load& load)
{
    // Passes over the due time and the steady setting; the wait for the worker happens in Finish.
    // A request without an answer isn't ready even so and stays queued.
    if (!load.done && load.IsReady(true)) End(load);
}

void Assets::End(Load& load)
{
    try {
        load.Finish();
    } catch (...) {
        Log::Exception("load", std::current_exception());
    }
    // Set after a failure too, or Pump would finish the same load again in each frame.
    load.done = true;
}

// --- opening bundles -------------------------------------------------------------------------------------------

namespace {

// Runs on the worker, so the table in ContentTypes must not change while bundles are being read.
// Kinds with a prepare step get it done here, which spares the main thread that work.
BundleLoad::Result Parse(std::string bytes, std::size_t offset, const std::string& source)
{
    auto file = BundleFile::Read(std::move(bytes), offset);
    if (!file) return {std::nullopt, source + " is no whole bundle"};
    for (std::size_t i = 0; i < file->Count(); ++i) {
        const AssetKind* kind = ContentTypes::Get().FindKind(file->KindOf(i));
        if (!kind || !kind->prepare) continue;
        if (const auto stored = file->Asset(i)) file->SetPrepared(i, kind->prepare(*stored));
    }
    return {std::move(file), ""};
}

}  // namespace

std::shared_ptr<BundleLoad> Assets::Read(std::function<BundleLoad::Result()> read)
{
    auto load = std::make_shared<BundleLoad>();
    // Reading starts at once, even if the load is held back; the delay only moves its end.
    load->ReadWith(worker, std::move(read));
    return Begin(std::move(load));
}

std::shared_ptr<BundleLoad> Assets::OpenFile(std::string path, std::size_t offset)
{
    return Read([path = std::move(path), offset]() -> BundleLoad::Result {
        const auto file = Locate(path);
        if (!file) return {std::nullopt, path + " is no file's address"};
        std::string bytes;
        switch (Files::Read(*file, bytes)) {
            case Files::ReadResult::Done:
                return Parse(std::move(bytes), offset, path);
            case Files::ReadResult::Missing:
                return {std::nullopt, path + " is missing"};
            case Files::ReadResult::Failed:
            case Files::ReadResult::Damaged:
                break;
        }
        return {std::nullopt, path + " can't be read"};
    });
}

std::shared_ptr<BundleLoad> Assets::OpenBytes(std::string bytes)
{
    return Read([bytes = std::move(bytes)]() mutable { return Parse(std::move(bytes), 0, "the memory block"); });
}

std::shared_ptr<BundleLoad> Assets::OpenStream(std::unique_ptr<std::istream> stream)
{
    // A std::function must be copyable, which a captured unique_ptr would prevent, so the stream
    // is shared.
    return Read([stream = std::shared_ptr<std::istream>(std::move(stream))] {
        return Parse({std::istreambuf_iterator<char>(*stream), {}}, 0, "the stream");
    });
}

std::shared_ptr<BundleLoad> Assets::OpenRequest(std::string address)
{
    auto load = std::make_shared<BundleLoad>();
    load->request = std::make_unique<WebRequest>(std::move(address));
    load->request->Send();
    return Begin(std::move(load));
}

void BundleLoad::ReadWith(Worker& worker, std::function<Result()> read)
{
    // A packaged_task can't be copied, so the closure shares it. An exception in the read goes
    // into the future and comes out again in Finish, where End logs it.
    const auto task = std::make_shared<std::packaged_task<Result()>>(std::move(read));
    reading = task->get_future();
    worker.Run([task] { (*task)(); });
}

float BundleLoad::Progress() const { return request && !Done() ? request->Progress() : Load::Progress(); }

bool BundleLoad::IsReady(bool wait)
{
    // A request passes through here in stages: not ready until answered, ready at once if it
    // failed, and otherwise handed to the worker a single time, after which the future is valid.
    if (request && !reading.valid()) {
        if (!request->Done()) return false;
        if (request->GetResult() != WebRequest::Result::Success) return true;
        ReadWith(Assets::Get().worker, [bytes = request->Body()] { return Parse(bytes, 0, "the answer"); });
    }
    return wait || reading.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

void BundleLoad::Finish()
{
    // No future means that the request failed, as IsReady starts a reading for every successful
    // one.
    if (!reading.valid()) {
        error = request->Error();
        return;
    }
    Result result = reading.get();
    error = std::move(result.error);
    // A dropped load ends without a bundle and, if the reading went well, without an error.
    if (!result.file || dropped) return;
    const std::string& name = result.file->Name();
    if (expected.empty() || expected == name || VariantName(expected).Plain() == name)
        bundle = Assets::Get().Add(std::move(*result.file));
    else
        error = "It holds " + name;
}

// --- open bundles ----------------------------------------------------------------------------------------------

Bundle& Assets::Add(BundleFile file) { return *bundles.emplace_back(std::make_unique<Bundle>(std::move(file))); }

Bundle* Assets::FindBundle(std::string_view name) const
{
    // If two open bundles share a name, the one opened first is found.
    for (const auto& bundle : bundles)
        if (bundle->Name() == name) return bundle.get();
    return nullptr;
}

void Assets::Close(Bundle& bundle)
{
    const auto place =
        std::find_if(bundles.begin(), bundles.end(), [&](const auto& each) { return each.get() == &bundle; });
    if (place == bundles.end()) return;
    // From here on FindBundle no longer sees it, but pointers to it hold until the next Pump.
    closed.push_back(std::move(*place));  // its own code may be running
    bundles.erase(place);
}

// Relies on Unload taking the bundle out of the list; otherwise the loop wouldn't end.
void Assets::UnloadAll(Bundle::Objects objects)
{
    while (!bundles.empty()) bundles.back()->Unload(objects);
}

std::shared_ptr<Load> Assets::ReleaseUnused()
{
    struct Release : Load {
        void Finish() override
        {
            for (const auto& bundle : Assets::Get().Bundles()) bundle->ReleaseUnused();
            if (const auto& builtIn = Assets::Get().builtIn) builtIn->ReleaseUnused();
        }
    };
    // Queued like any load, so nothing is released within this call.
    return Begin(std::make_shared<Release>());
}

std::shared_ptr<Asset> Assets::BuiltIn(std::string_view path, const Type& type)
{
    // Opened at the first request and then kept. A missing file counts as an empty set without a
    // word, a damaged one is logged; either way it isn't read again.
    if (!builtIn) {
        const std::string file = Paths::Get().streamingAssets + "/resources" + std::string(Bundle::kEnding);
        auto bytes = Files::Read(Locate(file).value_or(""));
        auto read = BundleFile::Read(bytes ? std::move(*bytes) : BundleFile::Write("", {}));
        if (!read) Log::Error("{} is no whole bundle", file);
        builtIn = std::make_unique<Bundle>(read ? std::move(*read) : BundleFile());
    }
    for (const std::string& listed : builtIn->AssetNames())
        if (listed.starts_with("Resources/") && listed.substr(10, listed.find('.', listed.rfind('/')) - 10) == path)
            if (auto asset = builtIn->LoadAsset(listed, type)) return asset;
    return nullptr;
}

// --- links -----------------------------------------------------------------------------------------------------

std::shared_ptr<Asset> Assets::Find(const AssetLink& link, const Type& type)
{
    Bundle* bundle = FindBundle(link.bundle);
    // The built-in set is searched only if BuiltIn has opened it before, and an open bundle of the
    // same name goes first.
    if (!bundle && builtIn && builtIn->Name() == link.bundle) bundle = builtIn.get();
    if (!link.part.empty()) {
        const auto atlas = bundle ? bundle->LoadAsset<Atlas>(link.asset) : nullptr;
        return atlas ? atlas->GetSprite(link.part) : AwaitAtlas(link);
    }
    if (!bundle) return nullptr;
    if (auto asset = bundle->LoadAsset(link.asset, type)) return asset;
    // A picture stored as a texture can still serve where a sprite is wanted: the whole of it
    // becomes one.
    if (&type != &TypeOf<Sprite>()) return nullptr;
    const auto texture = bundle->LoadAsset<Texture>(link.asset);
    return texture ? MakeWholeSprite(texture) : nullptr;
}

std::shared_ptr<Sprite> Assets::AwaitAtlas(const AssetLink& link)
{
    auto sprite = MakeAsset<Sprite>(link.part);
    // Holds the sprite weakly, so waiting doesn't keep alive what nobody shows any more.
    waiting.push_back({link, sprite, false});
    return sprite;
}

/// Sprites whose atlas has come show it; for the others it is asked once, however many they are.
void Assets::BindSprites()
{
    if (waiting.empty()) return;
    std::set<std::string> missing;
    std::set<std::shared_ptr<Atlas>> there;
    for (Waiting& each : waiting) {
        if (Bundle* bundle = FindBundle(each.link.bundle)) {
            if (auto atlas = bundle->LoadAsset<Atlas>(each.link.asset)) there.insert(std::move(atlas));
        } else if (!std::exchange(each.asked, true)) {
            // The set merges requests of one pass, and the asked flag prevents repeats in later
            // frames: three sprites from two atlases cause two requests.
            missing.insert(each.link.asset);
        }
    }
    // Only after the loop, because Answer removes entries from the list that it walks.
    for (const auto& atlas : there) Answer(atlas);
    for (const std::string& tag : missing)
        atlasRequested(tag, [](const std::shared_ptr<Atlas>& atlas) { Assets::Get().Answer(atlas); });
}

void Assets::Answer(const std::shared_ptr<Atlas>& atlas)
{
    // Without an atlas the sprites go on waiting, but they aren't asked for again.
    if (!atlas) return;
    const std::vector<Waiting> asking = waiting;  // who hears that a sprite shows may load more
    // Removed before binding, so that entries added meanwhile survive. Only the atlas name is
    // compared, not the bundle, and sprites that are gone are cleared out along the way.
    std::erase_if(waiting,
                  [&](const Waiting& each) { return each.link.asset == atlas->Name() || each.sprite.expired(); });
    for (const Waiting& each : asking) {
        const auto sprite = each.sprite.lock();
        const auto source = each.link.asset == atlas->Name() ? atlas->GetSprite(each.link.part) : nullptr;
        if (sprite && source) sprite->Bind(*source);
    }
}

}  // namespace engine
