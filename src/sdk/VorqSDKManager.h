#pragma once

#include <map>
#include <span>

#include "engine/base/Callback.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "sdk/SDKOpenFunction.h"
#include "sdk/operations/ISDK.h"

namespace sdk {

/// The game's only road to the platform: one object that outlives all scenes, with a component for each kind of
/// service. The platform answers later, by messages to this object's components.
class VorqSDKManager : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<VorqSDKManager>& type)
    {
        type.Name("VorqSDK.VorqSDKManager").Base<engine::Component>();
    }
    static constexpr const char* adsObjName = "VorqSDKManager";  ///< whom the platform addresses

    /// Made at the first use.
    static VorqSDKManager& Instance();
    /// Once before the first scene, and again for each game that starts.
    static void InitSDK();
    static void Shutdown();
    template <class T>
    T& AddSdkMonoComponent()
    {
        return GetObject().GetOrAddComponent<T>();
    }

    /// Another platform than Android. Asked only in the native mode of mini-games.
    static ISDK* OtherPlatformSdk() { return otherPlatformSdk.Get(); }
    static void SetOtherPlatformSdk(ISDK* sdk);

    // --- functions that the platform opens or closes (see `SDKExtension`)
    bool GetSDKOpenFunctionState(SDKOpenFunction function, bool refresh);
    void BindFunctionBtn(SDKOpenFunction function, std::span<engine::Button* const> buttons);
    void CheckVideoIsReady();
    void ChangeVideoBtnState(bool ready);
    void AdsVideoFunction();
    static inline bool CloseAdsTips = false;  ///< says nothing when there is no video

    // --- what the platform wants
    bool IsIgnoreBackKey = false;
    engine::CallbackList<void(const std::string& code)> BackPressed;
    static inline std::string VideoCallBackCode = "code";  ///< the key of that code
    /// Who starts a game when the platform asks for one. There is one at a time.
    void AdddStartGameAction(engine::Callback<void(const std::string& game)> start) { startGame = std::move(start); }

    void onBackPressedCallback(const std::string& data);
    void showTelvoGame(const std::string& data);
    void notifyScreenSizeChanged(const std::string& data);
    void applicationWillResignActive();

    void Update() override;
    void OnDestroyed() override;

private:
    void InitVorqSDK();
    engine::Task<> InitSDKOpenFunction();
    void LookForTestersTaps();

    static inline engine::Ref<ISDK> otherPlatformSdk;
    bool isInstance = false;  ///< all services are there
    engine::Callback<void(const std::string&)> startGame;

    std::map<SDKOpenFunction, bool> functionStates;
    std::map<SDKOpenFunction, std::vector<engine::Ref<engine::Button>>> functionButtons;
    bool buttonsAct = false;

    float touchPointY = 0;
    int effectiveClick = 0;
    double clearTimer = 0;
};

}  // namespace sdk
