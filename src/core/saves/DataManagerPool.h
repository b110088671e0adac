#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/files/EncryptFileHelper.h"
#include "core/saves/DataManagerBase.h"
#include "engine/base/OrderedMap.h"

namespace core {

/// The save records of the running game. It makes and loads them at the start, and saves them all at the save points:
/// what one `SaveData` stores takes effect together, whenever the program is killed.
class DataManagerPool {
public:
    using Records = engine::OrderedMap<const engine::Type*, std::unique_ptr<DataManagerBase>>;

    static DataManagerPool& Instance();

    /// The classes of records, with `kRegister`. Each layer adds its own at start-up.
    template <class... T>
    static void AddModelTypes()
    {
        (AddModelType(engine::TypeOf<T>(), T::kRegister), ...);
    }
    static const engine::TypeTable& ModelTypes();

    /// Begins with the game's own records, loaded one after another; with none if `isAutoRegister` is off.
    void OnInit();
    /// A save point: all records, here and on the server. It ends a login that is under way, because that stores
    /// nothing. False if not everything is safe on the device now.
    bool SaveData();
    /// The same for what one damaged file mustn't cost, such as a purchase: the last copies have it too.
    bool SaveTwice();
    /// Between save points, against a crash: on the device alone, and while the game goes on.
    void SaveOnDevice();
    /// The files are no longer this shop's, or can't be read: nothing more is saved until `OnInit`.
    void Abandon() { isAbandoned = true; }
    bool IsAbandoned() const { return isAbandoned; }
    /// Saves all records and lets go of them.
    void OnRelease();
    bool isAutoRegister = true;

    /// Adds a record by hand. The answer is the pool's own: the first one, if there was one of this class.
    template <class T>
    T& AddModel(std::unique_ptr<T> manager, bool init)
    {
        if constexpr (requires { T::kRegister; }) manager->isAccountData = T::kRegister.AutoSyn;
        return static_cast<T&>(Add(engine::TypeOf<T>(), std::move(manager), init));
    }
    /// None, with a warning, if there is none of this class.
    template <class T>
    T* GetModel()
    {
        return static_cast<T*>(GetModel(&engine::TypeOf<T>()));
    }
    DataManagerBase* GetModel(const engine::Type* type);
    const Records& GetRecords() const { return records; }

    /// While storing is disabled, records and preferences stay in memory only.
    static void SetStoreDisabled(bool disabled);
    static bool IsStoreDisabled() { return isStoreDisabled; }

    /// Whether the record with this key takes the text. What belongs to none can't be judged.
    bool CanRead(const std::string& dataKey, const std::string& text) const;
    void UpdateAll();  ///< reads the files anew

private:
    friend class DataManagerBase;
    static void AddModelType(const engine::Type& type, ModelRegister registered);
    DataManagerBase& Add(const engine::Type& type, std::unique_ptr<DataManagerBase> manager, bool init);
    DataManagerBase* FindByKey(const std::string& dataKey) const;

    struct Change {
        DataManagerBase* manager;
        std::string digest;
        UserDataFile file;
        bool isNew;
    };
    bool SaveAll();
    void Store(DataManagerBase& manager, const std::string& text);
    bool SaveChanges();
    std::vector<Change> TakeChanges();
    bool Write(const std::vector<Change>& saved) const;

    Records records;
    std::vector<Change> changes;
    bool isSavingAll = false;
    bool isAbandoned = false;
    bool staysOnDevice = false;  ///< what is being saved
    engine::Files::Copies copies{};
    bool isServerBehind = false;  ///< something was saved that the server hasn't been sent
    static inline bool isStoreDisabled = false;
};

}  // namespace core
