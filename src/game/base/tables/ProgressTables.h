#pragma once

#include <string>
#include <vector>

#include "core/data/BaseConfig.h"
#include "core/data/Lang.h"

namespace game {

// What the player works towards. Fields are named as in the tables.

struct MapPassConfig : core::BaseConfig {
    int id = 0;  ///< of the shop
    int ChapterId = 0;
    int LevelId = 0;         ///< which shop of its chapter it is
    int NormalReward = 0;    ///< diamonds
    int AdvancedReward = 0;  ///< more of them, for who has bought the pass

    int UniqueID() const { return id; }
    static void Describe(engine::TypeBuilder<MapPassConfig>& type);
};

struct MapPassUIConfig : core::BaseConfig {
    int id = 0;
    int ChapterId = 0;
    std::string BGRes;  ///< background image
    core::Lang PassName;
    core::Lang MapName;
    std::string FontColor;
    core::Lang Price;
    std::string GameKey;  ///< store product key of the pass

    int UniqueID() const { return id; }
    static void Describe(engine::TypeBuilder<MapPassUIConfig>& type);
};

struct TaskConfig : core::BaseConfig {
    int ID = 0;
    std::string TaskCondition;  ///< "kind_parameters": see `BaseTask`
    std::string TaskReward;     ///< "item_count"

    int UniqueID() const { return ID; }
    static void Describe(engine::TypeBuilder<TaskConfig>& type);
};

struct TaskConditionConfig : core::BaseConfig {
    int ID = 0;
    std::string TaskDes;

    int UniqueID() const { return ID; }
    static void Describe(engine::TypeBuilder<TaskConditionConfig>& type);
};

struct ShopBuffConfig : core::BaseConfig {
    int ID = 0;
    std::string BuffIcon;
    std::string BuffDes;
    std::string BuffLevelUpDes;
    std::string BuffFullLevelDes;

    int UniqueID() const { return ID; }
    static void Describe(engine::TypeBuilder<ShopBuffConfig>& type);
};

struct ShopBuffLevelUpConfig : core::BaseConfig {
    static constexpr const char* kTables = "ShopBuff{0}LevelUpConfig";  ///< by the buff
    int id = 0;
    int Level = 0;
    int LevelUpCost = 0;
    float LevelUpAddition = 0;

    int UniqueID() const { return id; }
    static void Describe(engine::TypeBuilder<ShopBuffLevelUpConfig>& type);
};

struct ActivityMapConfig : core::BaseConfig {
    int ID = 0;
    int ActivityTime = 0;                   ///< seconds that it runs
    int ActivityPrepareTime = 0;            ///< seconds for which it is announced
    std::vector<std::string> ActivityTask;  ///< "2010" or "2001_2005"
    std::string IconBtnResPath;             ///< entry button icon
    std::string IconResPath;
    std::string ActivityName;     ///< name text key
    std::string ActivityDes;      ///< description text key
    int ActiveActivityMap = 0;    ///< 1 when the activity takes part
    std::string ReportEventName;  ///< activity name in analytics reports

    int UniqueID() const { return ID; }
    static void Describe(engine::TypeBuilder<ActivityMapConfig>& type);
};

struct GuideConfig : core::BaseConfig {
    int GuideID = 0;
    int GuideStage = 0;

    int UniqueID() const { return GuideID; }
    static void Describe(engine::TypeBuilder<GuideConfig>& type);
};

struct SkinConfig : core::BaseConfig {
    int skinID = 0;
    int itemID = 0;
    std::string skinRes;
    std::string icon;
    int skinUnlockType = 0;
    int skinUnlockParam = 0;

    int UniqueID() const { return skinID; }
    static void Describe(engine::TypeBuilder<SkinConfig>& type);
};

struct DecorationConfig : core::BaseConfig {
    int ID = 0;
    std::string IconResPath;
    std::string ModelResPath;                  ///< model shown in the shop
    std::vector<float> ModelPositionOffset;    ///< position offset of the model
    std::vector<float> ModelRotationOffset;    ///< rotation offset of the model
    std::string DecrorationName;               ///< name text key
    std::vector<int> DecrorationPropertiesID;  ///< ids of its special properties (DecorationPropertyConfig)

    int UniqueID() const { return ID; }
    static void Describe(engine::TypeBuilder<DecorationConfig>& type);
};

struct DecorationLevelUpConfig : core::BaseConfig {
    static constexpr const char* kTables = "DecorationLevelUp{0}Config";  ///< by the quality
    int id = 0;
    int Level = 0;
    int LevelUpCost = 0;
    float LevelUpPriceIncrease = 0;

    int UniqueID() const { return id; }
    static void Describe(engine::TypeBuilder<DecorationLevelUpConfig>& type);
};

struct DecorationQualityConfig : core::BaseConfig {
    int ID = 0;
    std::string IconResPath;
    std::string QualityName;

    int UniqueID() const { return ID; }
    static void Describe(engine::TypeBuilder<DecorationQualityConfig>& type);
};

struct DecorationPropertyConfig : core::BaseConfig {
    int ID = 0;
    float PropertyValue = 0;
    std::string PropertyDescription;

    int UniqueID() const { return ID; }
    static void Describe(engine::TypeBuilder<DecorationPropertyConfig>& type);
};

}  // namespace game
