#pragma once

#include <string>
#include <vector>

#include "engine/base/Type.h"

namespace sdk {

struct GuideCashData {
    int guideId = 0;
    int count = 0;
    static void Describe(engine::TypeBuilder<GuideCashData>& type);
};

/// What the platform's services remember of one game.
struct CashData {
    std::vector<GuideCashData> StartguideCount, CompleteguideCount;
    std::vector<std::string> OnceReportKeys;  ///< events of mini-games that have gone out
    int RemoveAdsState = 0;
    std::vector<std::string> OnceReportEvent, EventReportQueue, EventReportFailQueue;

    /// The guide's counter, made if there is none yet.
    static GuideCashData& GetGuideCashData(int guideId, std::vector<GuideCashData>& list);
    static void Describe(engine::TypeBuilder<CashData>& type);
};

/// What all games of the app share.
struct GlobalCashData {
    std::vector<std::string> GameIsplayed;
    std::string lastGameName;
    std::string dev_id;
    static void Describe(engine::TypeBuilder<GlobalCashData>& type);
};

/// Both records and their files, which are kept like saves.
class CashDataUtility {
public:
    /// A game without a file begins with an empty record.
    static void LoadCashData();
    static void SaveCashData();
    static void SaveGlobalCashData();
    static CashData& SDKCashData();
    static GlobalCashData& SDKGlobalCashData();
};

}  // namespace sdk
