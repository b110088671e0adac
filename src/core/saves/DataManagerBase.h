#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Type.h"

namespace core {

/// On a class of save records, as `static constexpr ModelRegister kRegister{"orvex", true};`
struct ModelRegister {
    std::string_view GameName;  ///< the record is made by itself when this game starts
    bool AutoSyn;               ///< see `DataManagerBase::isAccountData`
};

/// One save record of the player, kept as an encrypted text of its own. Derived classes hold the data and turn it into
/// text and back; the pool decides when.
class DataManagerBase : public engine::Tracked {
public:
    /// Names the record's file, and the record on the server: the class, unless somebody knows better.
    virtual std::string DataKey() const;
    /// Loads the record, as a rule by `UpdataData`.
    virtual void OnInit() = 0;
    /// Turns the record into text and hands it to `SaveLocalData`.
    virtual void OnSave() = 0;
    virtual void OnRelease() {}
    /// Reads the local file. Without one the record begins anew; if it can't be read now, this run saves nothing.
    virtual void UpdataData();

    /// Whether a text is this record, and whole. Nothing changes.
    virtual bool CanRead(const std::string& text) const;

    void OnSynServerTime(std::int64_t seconds) { SynServerTime(seconds); }

    /// Whether the record belongs to the player who is logged in and is kept on the account server too. Else it is this
    /// device's.
    bool isAccountData = true;

protected:
    virtual void SaveLocalData(const std::string& text);
    /// See `EncryptFileHelper::ReadUserDataFile`.
    virtual std::optional<std::string> ReadLocalData(const std::function<bool(const std::string&)>& isGood = {});
    /// Takes over a record's text; the empty one makes a fresh record. False, and nothing changes, if it can't be read.
    virtual bool UpdateDataCallBack(const std::string& text) { return true; }
    virtual void SynServerTime(std::int64_t seconds) {}

private:
    friend class DataManagerPool;
    bool TrySave();  ///< one record that can't be saved mustn't cost the others
    bool TryUpdate(const std::string& text);
    bool IsStored(const std::string& digest) const;
    void OnStored(std::string digest);

    const engine::Type* type = nullptr;
    std::string storedPath, storedDigest;  ///< a file of this record, and what it safely holds
};

}  // namespace core
