#include "engine/base/Callback.h"

#include <gmock/gmock.h>

namespace engine {
namespace {

struct Listener : Tracked {
    std::vector<int> heard;
    void Hear(int value) { heard.push_back(value); }
};

TEST(Ref, ReadsNoneOnceItsObjectIsGone)
{
    auto listener = std::make_unique<Listener>();
    Ref<Listener> ref = listener.get();
    EXPECT_TRUE(ref);
    listener.reset();
    EXPECT_FALSE(ref);
    EXPECT_THROW(ref->Hear(1), NoneError);
    const Listener next;  // takes over the slot
    EXPECT_FALSE(ref);
}

TEST(CallbackList, EqualPairsAreOneAndPassesReadTheListOnce)
{
    using Call = Callback<void(int)>;
    Listener listener;
    CallbackList<void(int)> list;
    const Call hear = Call::To<&Listener::Hear>(&listener);
    EXPECT_EQ(hear, Call::To<&Listener::Hear>(&listener));
    EXPECT_THAT(std::string(hear.Name()), testing::HasSubstr("Hear"));

    list.Add([&](int) { list.Remove(hear); });
    list.Add(hear);
    list(1);
    list(2);
    EXPECT_THAT(listener.heard, testing::ElementsAre(1));
}

TEST(CallbackList, SkipsWhoseObjectIsGone)
{
    std::vector<int> heard;
    CallbackList<void(int)> list;
    {
        Listener listener;
        list.Add({&listener, [&](int value) { heard.push_back(value); }});
        list(1);
    }
    list(2);
    EXPECT_THAT(heard, testing::ElementsAre(1));
}

}  // namespace
}  // namespace engine
