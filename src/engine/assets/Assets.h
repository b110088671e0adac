#pragma once

#include <future>
#include <iosfwd>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/assets/Bundle.h"
#include "engine/assets/Sprite.h"
#include "engine/assets/Worker.h"
#include "engine/base/Single.h"
#include "engine/web/WebRequest.h"

namespace engine {

/// Ends with a bundle, or with none and what was wrong.
class BundleLoad : public Load {
public:
    Bundle* Get() const { return bundle.Get(); }
    const std::string& Error() const { return error; }
    float Progress() const override;
    /// Nobody wants it any more: what was read is not opened.
    void Drop() { dropped = true; }
    /// Refuses a bundle that was packed under another name, variants apart.
    void Expect(std::string name) { expected = std::move(name); }

    struct Result {
        std::optional<BundleFile> file;
        std::string error;
    };

private:
    friend class Assets;
    void ReadWith(Worker& worker, std::function<Result()> read);
    bool IsReady(bool wait) override;
    void Finish() override;

    std::future<Result> reading;
    std::unique_ptr<WebRequest> request;
    Ref<Bundle> bundle;
    std::string error, expected;
    bool dropped = false;
};

/// The open bundles, and all that is being loaded.
class Assets : public Single<Assets> {
public:
    Assets();
    ~Assets();

    // --- bundles
    /// Named in any way that `Locate` knows.
    std::shared_ptr<BundleLoad> OpenFile(std::string path, std::size_t offset = 0);
    std::shared_ptr<BundleLoad> OpenBytes(std::string bytes);
    /// Read on another thread: nobody else touches the stream until it is done.
    std::shared_ptr<BundleLoad> OpenStream(std::unique_ptr<std::istream> stream);
    std::shared_ptr<BundleLoad> OpenRequest(std::string address);

    /// By the name that the packer gave it, without its variant.
    Bundle* FindBundle(std::string_view name) const;
    const std::vector<std::unique_ptr<Bundle>>& Bundles() const { return bundles; }
    void UnloadAll(Bundle::Objects objects);
    /// Lets go of the assets that nothing but their bundle holds; who awaits it goes on when they are gone.
    std::shared_ptr<Load> ReleaseUnused();

    /// From the program's own set, which needs no opening: "Font/Default". None if there is none of this class.
    template <class T>
    std::shared_ptr<T> BuiltIn(std::string_view path)
    {
        return std::dynamic_pointer_cast<T>(BuiltIn(path, TypeOf<T>()));
    }
    std::shared_ptr<Asset> BuiltIn(std::string_view path, const Type& type);

    /// The asset that another one is linked with; none if its bundle isn't open.
    std::shared_ptr<Asset> Find(const AssetLink& link, const Type& type);

    // --- atlases that are loaded when they are needed
    using AtlasAnswer = std::function<void(const std::shared_ptr<Atlas>&)>;
    /// Asks for the atlas of a sprite that is to show: its name, and whom to tell.
    CallbackList<void(const std::string& tag, const AtlasAnswer& answer)> atlasRequested;

    // --- loads
    /// Lets a load of another kind run with the others.
    template <class T>
    std::shared_ptr<T> Begin(std::shared_ptr<T> load)
    {
        Enter(load);
        return load;
    }
    /// For who can't wait: the load ends within this call.
    void EndNow(Load& load);
    bool Loading() const { return !loads.empty(); }
    /// Steady, which is how it begins, every load takes one frame, however fast the disk is, and two runs are equal.
    /// Else no frame waits for the disk.
    void SetSteady(bool on) { steady = on; }
    /// Holds back every load that begins from now on.
    void SetSlow(double seconds) { slow = seconds; }

private:
    friend class Player;
    friend class Bundle;
    friend class BundleLoad;
    /// Once a frame.
    void Pump();
    void Enter(std::shared_ptr<Load> load);
    static void End(Load& load);
    std::shared_ptr<BundleLoad> Read(std::function<BundleLoad::Result()> read);
    Bundle& Add(BundleFile file);
    void Close(Bundle& bundle);
    std::shared_ptr<Sprite> AwaitAtlas(const AssetLink& link);
    void BindSprites();
    void Answer(const std::shared_ptr<Atlas>& atlas);

    std::vector<std::unique_ptr<Bundle>> bundles;
    std::vector<std::unique_ptr<Bundle>> closed;  ///< freed in the next frame
    std::unique_ptr<Bundle> builtIn;
    std::vector<std::shared_ptr<Load>> loads;
    struct Waiting {
        AssetLink link;
        std::weak_ptr<Sprite> sprite;
        bool asked;
    };
    std::vector<Waiting> waiting;
    bool steady = true;
    double slow = 0;
    Worker worker;
};

}  // namespace engine
