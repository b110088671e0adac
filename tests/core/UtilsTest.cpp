/*
 * Checks the arithmetic on large amounts, the random choices and the task pool with small cases
 * that can be worked out by hand. The amounts are whole numbers of hundredths, so 1200 stands for
 * 12. The random tests draw from a shared generator and mostly check properties that hold whatever
 * is drawn. The pool tests drive TaskPool update by update through a fake Agent and read the
 * outcome from the listed task ids, the agent counts and a shutdown counter owned by the fixture.
 */
#include <gmock/gmock.h>

#include <limits>

#include "core/pools/TaskPool.h"
#include "core/utils/BigNumExtension.h"
#include "core/utils/RandomHelper.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"

namespace core {
namespace {

using engine::BigInteger;
using engine::FrameworkException;
using testing::ElementsAre;
using testing::UnorderedElementsAre;
using Num = BigNumExtension;

TEST(BigNum, ShowsFourCharactersAndAUnit)
{
    EXPECT_THROW(Num::SetBigNumSymbol({}), FrameworkException);
    // The first number is a power of ten, applied after the two decimals are split off: 123456
    // means 1234.56, which in thousands is 1.23K.
    Num::SetBigNumSymbol({{3, "K"}, {6, "M"}});
    // Surplus digits are cut, not rounded: 99999 means 999.99 and shows 999. At most three digits
    // remain, so 1234, meaning 12.34, shows 12.3.
    const struct {
        const char *value, *text;
    } cases[] = {{"0", "0"},           {"5", "0.05"},          {"10", "0.10"},
                 {"100", "1"},         {"120", "1.20"},        {"1000", "10"},
                 {"1200", "12"},       {"1234", "12.3"},       {"12345", "123"},
                 {"99999", "999"},     {"100000", "1.00K"},    {"123456", "1.23K"},
                 {"12345678", "123K"}, {"123456789", "1.23M"}, {"12345678901234", "123M"}};
    for (const auto& [value, text] : cases) EXPECT_EQ(Num::BigToString(*BigInteger::Parse(value)), text) << value;
}

TEST(BigNum, CalculatesExactlyInDecimal)
{
    // The product is 18517.5, and the fraction is dropped.
    EXPECT_EQ(Num::MulityWithFloat(12345, 1.5f), 18517);
    // In binary floating point 100 * 0.29 falls just short of 29 and would be cut to 28, so the
    // factor has to be multiplied as the decimal it is written as.
    EXPECT_EQ(Num::MulityWithFloat(-100, -0.29), 29);
    EXPECT_EQ(Num::MulityWithFloat(100, 0.00001f), 0);
    // Infinity still gives a number, one above 10^38, while NaN has no usable size and throws.
    EXPECT_GT(Num::MulityWithFloat(1, std::numeric_limits<float>::infinity()), BigInteger::PowerOfTen(38));
    EXPECT_THROW(Num::MulityWithFloat(1, std::numeric_limits<float>::quiet_NaN()), FrameworkException);
    // Half a unit goes up to 1 here, where MulityWithFloat would cut it to 0.
    EXPECT_EQ(Num::MulityWithTest(1, 0.5f), 1);
    EXPECT_EQ(Num::Division(BigInteger(1000), 2.5f), 400);
    EXPECT_THROW(Num::Division(BigInteger(1000), 0.001f), FrameworkException);
    EXPECT_FLOAT_EQ(Num::Division(BigInteger(1), BigInteger(4)), 0.25f);
    // 12.00 squared is 144.00, so the result is 14400 hundredths and not the plain product
    // 1440000.
    EXPECT_EQ(Num::Pow(1200, 2), 14400);
    EXPECT_EQ(Num::Pow(10000, -1), 0) << "less than a hundredth of a hundredth";
    EXPECT_EQ(Num::GetPowByString("12.9", true, true), 1200);
    EXPECT_EQ(Num::GetPowByString("12.9", true), 0);
    // The comparison is exact on purpose: 0.1 * 3 in plain doubles gives 0.30000000000000004.
    EXPECT_EQ(Num::MultiplyFloat(0.1, 3), 0.3);
}

TEST(BigNum, EarningsWhileAwayCountEachWindow)
{
    // The 100 units of time away earn 100 at rate 1. The first window overlaps them from 50 to 100
    // and adds 50 more, the second lies wholly outside, and the third ends before it starts, so
    // neither adds anything.
    const OfflineAdd windows[] = {{50, 150, 10000}, {200, 300, 10000}, {60, 40, 10000}};
    EXPECT_EQ(Num::OfflineGain(0, 100, 1, windows), 150);
}

TEST(RandomHelper, ChoosesWithinItsBounds)
{
    engine::Random::Shared().Seed(1);
    // One slot for each value from 0 to 100. No slot may stay empty, which shows that both bounds
    // can be drawn; with 5000 draws a miss by chance is practically impossible.
    std::vector<int> seen(101);
    for (int i = 0; i < 5000; ++i) ++seen[static_cast<std::size_t>(RandomHelper::Random(0, 100))];
    EXPECT_EQ(std::count(seen.begin(), seen.end(), 0), 0);
    EXPECT_EQ(RandomHelper::Random(3, 3), 3);
    // Reversed bounds return the first argument and do not throw.
    EXPECT_EQ(RandomHelper::Random(5, 1), 5);
    EXPECT_FALSE(RandomHelper::RandomPercent(0));
    EXPECT_TRUE(RandomHelper::RandomPercent(100));
    // Unlike Random, the upper bound is excluded here and the numbers are distinct. Only 0, 1 and
    // 2 are available, so asking for four fails as a whole and gives no shorter list.
    EXPECT_THAT(*RandomHelper::Randoms(3, 0, 3), UnorderedElementsAre(0, 1, 2));
    EXPECT_FALSE(RandomHelper::Randoms(4, 0, 3));
    EXPECT_THROW(RandomHelper::Random(std::vector<int>()), FrameworkException);

    std::vector<int> list{1, 2, 3, 4};
    // Asking for more than the list holds yields each element once, and the source list keeps its
    // content and order.
    EXPECT_THAT(RandomHelper::RandomGetNum(list, 9, true), UnorderedElementsAre(1, 2, 3, 4));
    EXPECT_THAT(list, ElementsAre(1, 2, 3, 4));
    RandomHelper::Shuffle(list);
    EXPECT_THAT(list, UnorderedElementsAre(1, 2, 3, 4));
    EXPECT_NE(list[3], 4) << "the last always moves";
}

TEST(RandomHelper, WeightsCount)
{
    std::vector<AdvertEntity> list(3);
    EXPECT_EQ(RandomHelper::GetRandomWeight(list), &list[0]) << "all weights are 0";
    list[0].Weight = 1;
    list[2].Weight = 3;
    int counts[3] = {};
    // The result points into the list itself, so subtracting data() gives the index.
    for (int i = 0; i < 4000; ++i) ++counts[RandomHelper::GetRandomWeight(list) - list.data()];
    EXPECT_EQ(counts[1], 0);
    // Weights 1 and 3 send three quarters of 4000 draws to the last entry. The standard deviation
    // is about 27, so a margin of 200 does not fail by chance.
    EXPECT_NEAR(counts[2], 3000, 200);
    // Asking for as many as there are returns the whole list in order, even the entry of weight 0;
    // one more than that gives an empty result.
    EXPECT_THAT(RandomHelper::GetRandomWeight(list, 3), ElementsAre(&list[0], &list[1], &list[2]));
    const auto two = RandomHelper::GetRandomWeight(list, 2);
    EXPECT_EQ(two.size(), 2u);
    EXPECT_NE(two[0], two[1]);
    EXPECT_TRUE(RandomHelper::GetRandomWeight(list, 4).empty());
    EXPECT_EQ(RandomHelper::GetRandomWeight(std::vector<AdvertEntity>()), nullptr);
}

// Gives a fixed answer to every start and finishes its task in a single Update, so a test can tell
// exactly which update moves the pool on. It only borrows the task and the shutdown counter.
struct Agent : ITaskAgent<TaskBase> {
    explicit Agent(StartTaskStatus answer, int& shutdowns) : answer(answer), shutdowns(shutdowns) {}
    TaskBase* Task() const override { return task; }
    void Initialize() override {}
    // The comma stores the task first and then returns the answer, so the task is remembered even
    // when the answer is to wait.
    StartTaskStatus Start(TaskBase& next) override { return task = &next, answer; }
    void Update(float, float) override { task->Done = true; }
    void Reset() override { task = nullptr; }
    void Shutdown() override { ++shutdowns; }
    TaskBase* task = nullptr;
    StartTaskStatus answer;
    int& shutdowns;
};

class TaskPoolTest : public testing::Test {
protected:
    // The serial id and priority are set before the pool gets the task, because the pool places it
    // by them.
    void Add(int serialId, int priority)
    {
        auto task = std::make_shared<TaskBase>();
        task->Initialize(serialId, priority, nullptr);
        pool.AddTask(std::move(task));
    }
    std::vector<int> Ids() const
    {
        std::vector<int> ids;
        for (const TaskInfo& info : pool.GetAllTaskInfos()) ids.push_back(info.SerialId);
        return ids;
    }
    TaskPool<TaskBase> pool;
    int shutdowns = 0;
};

TEST_F(TaskPoolTest, TheMostUrgentTaskRunsFirst)
{
    for (const auto& [id, priority] : {std::pair{1, 1}, {2, 5}, {3, 5}, {4, 3}}) Add(id, priority);
    EXPECT_THAT(Ids(), ElementsAre(2, 3, 4, 1));
    // Setting the priority a task already has must not move it behind its equal, task 3. Task 1
    // rises from 1 to 4 and so passes task 4, which has 3.
    pool.ChangeTaskPriority(2, 5);
    pool.ChangeTaskPriority(1, 4);
    EXPECT_THAT(Ids(), ElementsAre(2, 3, 1, 4));
    pool.Update(1, 1);
    EXPECT_TRUE(pool.HaveDownTask(4)) << "nobody is there to take it";

    EXPECT_THROW(pool.AddAgent(nullptr), FrameworkException);
    pool.AddAgent(std::make_unique<Agent>(StartTaskStatus::CanResume, shutdowns));
    pool.Update(1, 1);  // 2 starts
    EXPECT_EQ(pool.WorkingAgentCount(), 1u);
    EXPECT_EQ(pool.WaitingTaskCount(), 3u);
    pool.Update(1, 1);  // and works
    EXPECT_EQ(pool.GetAllTaskInfos()[0].Status, TaskStatus::Done);
    // One update both clears away the finished task 2 and hands the freed agent its next one.
    pool.Update(1, 1);  // 3 follows
    EXPECT_THAT(Ids(), ElementsAre(3, 1, 4));
    // Removal works for task 3, which is running, as well as for task 4, which still waits.
    EXPECT_TRUE(pool.RemoveTask(3));
    EXPECT_TRUE(pool.RemoveTask(4));
    EXPECT_FALSE(pool.RemoveTask(4));
    pool.Shutdown();
    EXPECT_EQ(shutdowns, 1);
    EXPECT_THAT(Ids(), ElementsAre());
}

TEST_F(TaskPoolTest, ATaskThatHasToWaitKeepsItsPlace)
{
    Add(1, 0);
    Add(2, 0);
    pool.AddAgent(std::make_unique<Agent>(StartTaskStatus::HasToWait, shutdowns));
    pool.Update(1, 1);
    EXPECT_THAT(Ids(), ElementsAre(1, 2));
    EXPECT_EQ(pool.FreeAgentCount(), 1u);
    // Together these make 598, far beyond the 300 that ends an idle agent below. The agent
    // survives because each update offers it a task again, which restarts its idle time.
    pool.Update(299, 1);
    pool.Update(299, 1);
    EXPECT_EQ(pool.TotalAgentCount(), 1u) << "each start ends its idleness";
    pool.RemoveAllTasks();
    pool.Update(300, 1);
    EXPECT_EQ(pool.TotalAgentCount(), 0u);
    EXPECT_EQ(shutdowns, 1);
}

}  // namespace
}  // namespace core
