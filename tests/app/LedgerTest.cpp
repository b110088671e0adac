/*
 * Feeds the ledger made-up running totals and checks the shares it reports for each third of the
 * time.
 */
#include "app/Ledger.h"

#include <gtest/gtest.h>

namespace app {
namespace {

TEST(Ledger, TellsWhoCountsInEachThird)
{
    constexpr int kShop = 4, kFirst = 401, kLast = 404, kElsewhere = 303;
    Ledger ledger;
    Ledger::Gold earned{{kElsewhere, 1e9}}, spent{{kElsewhere, 1e9}};
    for (int minute = 0; minute <= 30; ++minute) {
        // Noted before the minute is added, so 31 notes span 30 minutes. In the last third 401
        // earns 100 and 404 earns 300 a minute: 25 and 75 %.
        ledger.Note(kShop, earned, spent);
        earned[kFirst] += minute < 10 ? 50 : 100;
        if (minute >= 20) earned[kLast] += 300;
        spent[minute < 10 ? kFirst : kLast] += 80;
        spent[kShop] += 20;
    }
    EXPECT_EQ(ledger.Summary(),
              "income in each third of shop 4, in %: 401 100 100 25, 404 0 0 75; "
              "spent: improvements 20 20 20, 401 80 0 0, 404 0 80 80\n");
}

}  // namespace
}  // namespace app
