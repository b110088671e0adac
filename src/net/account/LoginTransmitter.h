#pragma once

#include "net/account/BaseHttpNetTransmitter.h"

namespace net {

/// All that the account server can be asked. Saves that follow each other closely leave as one upload, and uploads
/// follow one another: so the server's last is always the newest.
class LoginTransmitter : public BaseHttpNetTransmitter {
public:
    using BaseHttpNetTransmitter::BaseHttpNetTransmitter;
    void InitProtocol() override;
    void Update() override;
    void ForgetRequests() override;

    void RequestServerTime() { Send(HttpProtocolType::ServerTime); }
    /// For the next upload. A newer text takes the place of an older one.
    void QueuePlayerDataUpload(const std::string& dataKey, const std::string& json);
    /// Sends what is queued with this frame: there may be no other. An upload that is still under way is dropped for
    /// it.
    void Hurry();
    bool IsUploading() const { return uploadArmed || uploadId; }
    void RequestPlayerData(const std::vector<std::string>& keys) { SendList(HttpProtocolType::GetPlayerData, keys); }
    void GetOtherPlayerData(std::int64_t uid, const std::vector<std::string>& keys);
    void RequestAllDataVersions();
    void RequestDataVersions(const std::vector<std::string>& keys) { SendList(HttpProtocolType::Version, keys); }
    void RequestCutoverLoginData(const std::string& userId, const std::string& guestUserId, std::int64_t guestUid);
    void RequestCutoverLoginData(const std::string& userId, const std::string& guestUserId, std::int64_t guestUid,
                                 bool keepGuestUserId, const std::string& attachment);
    void RequestLoginOut(int mode, const std::string& userId);
    void UploadUserExtNet(const std::string& userExt);
    void RequestDataUploaded() { Send(HttpProtocolType::DataUploaded); }
    void GetUserAttachment() { Send(HttpProtocolType::GetUserAttachment); }

protected:
    void OnEnded(HttpProtocolType protocol) override;

private:
    void SendList(HttpProtocolType protocol, const std::vector<std::string>& keys);
    void SendPlayerDataBatch();

    static constexpr int kFramesToGather = 3;
    RequestSendGameData pendingUploads;
    bool uploadArmed = false;
    int uploadCountdown = kFramesToGather;
    int uploadId = 0;  ///< under way
};

}  // namespace net
