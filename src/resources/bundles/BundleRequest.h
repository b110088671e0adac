#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/assets/Assets.h"
#include "resources/bundles/IBundleServices.h"

namespace resources {

/// One stored bundle on its way. It is read where it lies, or downloaded in builds whose files are on the web.
/// Encrypted configuration is decrypted as a whole first.
class BundleRequest {
public:
    explicit BundleRequest(const BundleAssetInfo& info);
    BundleRequest(const BundleRequest&) = delete;
    ~BundleRequest()
    {
        if (load) load->Drop();
    }
    /// Asked once a frame. It always ends, with a bundle or with an error.
    bool IsDone();
    engine::Bundle* GetBundle() const { return load ? load->Get() : nullptr; }
    std::string Error() const { return load ? load->Error() : error; }

private:
    void Decrypt();

    std::optional<engine::WebRequest> download;  ///< the encrypted bytes
    std::string name, key;
    std::string error;
    std::shared_ptr<engine::BundleLoad> load;
};

}  // namespace resources
