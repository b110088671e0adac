#pragma once

#include "engine/scene/SceneObject.h"
#include "net/account/LoginTransmitter.h"

namespace net {

/// What this accepts is sent; the rest is left to the program's own check.
class IProtocolVerify {
public:
    virtual ~IProtocolVerify() = default;
    virtual bool VerifyProtocolByRequestData(HttpProtocolType protocol, const IRequesData* data) = 0;
};

/// The connection to the account server. It does nothing until a login calls `Init`.
class HttpManager : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<HttpManager>& type)
    {
        type.Name("GameFrame.HttpManager").Base<engine::Component>();
    }
    static HttpManager& Instance();
    static HttpManager* Find();  ///< none as long as nobody has asked for it

    /// Once, until `Dispose`.
    void Init(const std::string& baseUrl, IProtocolVerify* verify = nullptr);
    /// Forgets the server, the token and all that was to come.
    void Dispose();
    bool IsInitialised() const { return login; }
    const std::string& BaseUrl() const { return baseUrl; }

    /// Sends what passes the check. A login makes the answers to all earlier requests void.
    void Send(HttpProtocolType protocol, const IRequesData* data = nullptr);
    /// The server's own protocols; throws before `Init`.
    net::LoginTransmitter& LoginTransmitter() const;

    template <class T>
    T& CreateTransmotter(const std::string& server)
    {
        auto made = std::make_unique<T>(server);
        T& transmitter = *made;
        transmitters.Add(made->Id, std::move(made));
        return transmitter;
    }
    BaseHttpNetTransmitter* GetTransmotter(int id) const;

    void RequestServerTime() { LoginTransmitter().RequestServerTime(); }
    void RequestCutoverLoginData(const std::string& userId, const std::string& guestUserId, std::int64_t guestUid)
    {
        LoginTransmitter().RequestCutoverLoginData(userId, guestUserId, guestUid);
    }
    void UploadUserExtNet(const std::string& userExt);

    /// What tells the server who asks. Nobody else gets it.
    void SetTokenHeader(const std::string& token);
    void DropToken();
    /// The server doesn't know the player any more: nothing else is sent.
    void OnTokenRefused();

    /// At the end of the program the last save has to arrive, but nobody waits long for it.
    void SendLastUpload();

    void Update() override;
    void OnFocus(bool focused) override { isInBackground = !focused; }

private:
    bool IsValid(HttpProtocolType protocol, const IRequesData* data) const;

    std::string baseUrl;
    engine::OrderedMap<int, std::unique_ptr<BaseHttpNetTransmitter>> transmitters;
    net::LoginTransmitter* login = nullptr;
    IProtocolVerify* protocolVerify = nullptr;
    bool isInBackground = false;
};

}  // namespace net
