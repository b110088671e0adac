/*
 * Checks tracks of timed keys and the players that pose scene objects with them. A clip maps names
 * of parts to tracks; a ClipPlayer finds those parts below its own object and, frame by frame,
 * moves them from the places they had before. A pose may be worked out only when somebody asks for
 * it, so several tests make sure that late asking gives the same answer. The fixture hangs Tail on
 * Body and Body on Cat, which has the player.
 */
#include "engine/motion/ClipPlayer.h"

#include <gmock/gmock.h>

#include "engine/Player.h"

namespace engine {
namespace {

using testing::ElementsAre;

Track ReadTrack(std::string_view text)
{
    Track track;
    // A text that can't be read fails the test but doesn't stop it.
    EXPECT_TRUE(CustomText<Track>::Read(track, text)) << text;
    return track;
}

std::shared_ptr<AnimationClip> MakeClip(std::string part, std::string_view move, bool loop = false)
{
    auto clip = MakeAsset<AnimationClip>("clip");
    clip->parts[std::move(part)].move = ReadTrack(move);
    clip->loop = loop;
    return clip;
}

std::vector<std::string> heard;

struct Ears : Component, AnimationListener {
    void OnAnimationEvent(const std::string& name) override { heard.push_back(name); }
};

class ClipPlayerTest : public testing::Test {
protected:
    void Run(int frames)
    {
        // A frame lasts 1/60 s here, on which the numbers in the tests rest: 15 frames make 0.25
        // s.
        for (; frames > 0; --frames) player.Frame({});
    }
    float Height(const SceneObject& part) { return part.transform.LocalPosition().y; }

    Player player;
    SceneObject& cat = SceneObject::Create("Cat");
    SceneObject& body = SceneObject::Create("Body", &cat);
    SceneObject& tail = SceneObject::Create("Tail", &body);
    ClipPlayer& clips = cat.AddComponent<ClipPlayer>();
};

TEST(Track, RunsSmoothlyThroughItsKeysAndNeverBeyond)
{
    // Between the two equal keys a curve that carried its slope through them would swing above 10;
    // the loop below samples x to see that it doesn't.
    const Track track = ReadTrack("0: 0, 1: 10 0 10, 2: 10 0 10, 3: 0");
    float highest = 0;
    for (float time = 0; time <= 3; time += 0.01f) highest = std::max(highest, track.At(time, false).x);
    EXPECT_FLOAT_EQ(highest, 10);
    EXPECT_EQ(track.At(1, false), glm::vec3(10, 0, 10));
    EXPECT_EQ(track.At(9, false), glm::vec3(0));
    const Track turn = ReadTrack("0: 0, 1: 360");
    // Angles run as plain numbers, a quarter of 360 being 90. The shortest way between the two
    // orientations would not turn at all.
    EXPECT_NEAR(turn.At(0.25f, true).y, 90, 1e-3);
}

TEST(Track, ReadsWhatItWritesAndRefusesTheRest)
{
    const std::string text = "0: 20 0 0, 0.4: -20 0.5 0";
    EXPECT_EQ(CustomText<Track>::Write(ReadTrack(text)), text);
    // A key takes one number or three, and times may not run backwards as from 1 to 0.5.
    for (const char* bad : {"0", "0: 1 2", "0: 1 2 3 4", "1: 0, 0.5: 0", "0: x", "0: 1,"}) {
        Track track;
        EXPECT_FALSE(CustomText<Track>::Read(track, bad)) << bad;
    }
}

TEST_F(ClipPlayerTest, MovesPartsByNameFromTheirPlaces)
{
    tail.transform.SetLocalPosition({0, 5, 0});
    clips.Play(MakeClip("Tail", "0: 0, 0.5: 0 1 0"));
    Run(15);
    // The track is added to the part's own place: 0.25 s is halfway to the key at 0.5, so 5 + 0.5.
    EXPECT_NEAR(Height(tail), 5.5f, 1e-3);
    Run(30);
    EXPECT_EQ(Height(tail), 6);
    EXPECT_FALSE(clips.Playing());

    clips.Play(MakeClip("Body", "0: 0 2 0"));
    // Starting a clip first puts the parts of the last one back, or Tail would stay at 6.
    EXPECT_EQ(Height(tail), 5) << "the next clip doesn't move it";
    EXPECT_EQ(Height(body), 2);
    clips.Play(nullptr);
    clips.Play(MakeClip("Wing", "0: 0 2 0"));
    EXPECT_EQ(Height(body), 0);
}

TEST_F(ClipPlayerTest, LoopsWithSpeedAlsoWhileTimeStands)
{
    clips.Play(MakeClip("Body", "0: 0, 0.5: 0 1 0", true));
    clips.SetSpeed(2);
    Run(20);
    // 20 frames at speed 2 are 20 / 30 s, about 0.667, and one loop of 0.5 is taken off.
    EXPECT_NEAR(clips.Time(), 20 / 30.0 - 0.5, 1e-4);
    Clock::SetTimeScale(0);
    Run(3);
    EXPECT_NEAR(clips.Time(), 20 / 30.0 - 0.5, 1e-4);
    clips.SetUnscaled(true);
    Run(3);
    EXPECT_NEAR(clips.Time(), 23 / 30.0 - 0.5, 1e-4);
    clips.ShowPose(clips.Clip(), 0);
    // A pose that is shown doesn't run on, so Body is still at the key for time 0.
    Run(3);
    EXPECT_EQ(Height(body), 0);
}

TEST_F(ClipPlayerTest, ACopyInMidAirStillKnowsItsPlaces)
{
    clips.Play(MakeClip("Body", "0: 0 3 0"));
    SceneObject& copy = SceneObject::Copy(cat);
    // Body stands at 3 when the cat is copied. The copied player has to know the place from before
    // the clip, or Body would stay at 3 once another clip begins.
    copy.GetComponent<ClipPlayer>()->Play(MakeClip("Tail", "0: 0"));
    EXPECT_EQ(Height(copy.Child(0)), 0);
    EXPECT_EQ(Height(body), 3);
}

/// What a pose depends on may change while nobody asks for it. So each case happens to two cats, of which one is asked
/// where its parts stand before and after everything.
TEST_F(ClipPlayerTest, APartStandsWhereItWouldIfSomebodyHadAskedAllTheTime)
{
    struct Model {
        // Refs, because some cases destroy a part and All must then show it as gone. The order
        // matters, as each part is created under the one before it.
        Ref<SceneObject> cat = SceneObject::Create("Cat"), body = SceneObject::Create("Body", cat.Get()),
                         tail = SceneObject::Create("Tail", body.Get()), tip = SceneObject::Create("Tip", tail.Get());
        Ref<ClipPlayer> clips = cat->AddComponent<ClipPlayer>();
        std::vector<Ref<SceneObject>> All() const { return {body, tail, tip}; }
    };
    const auto swing = MakeClip("Body", "0: 0, 1: 0 8 3, 2: 0", true);
    // Body moves while Tail turns, so what hangs on Tail depends on both.
    swing->parts["Tail"].turn = ReadTrack("0: 0, 0.7: 90 20 0, 2: 0");
    const std::pair<const char*, void (*)(Model&)> cases[] = {
        {"nothing", [](Model&) {}},
        {"half of its place is set",
         [](Model& model) {
             model.body->transform.SetLocalScale({2, 2, 2});
         }},
        {"a part joins", [](Model& model) { model.tip = SceneObject::Create("Bell", model.tail.Get()); }},
        {"one that stood elsewhere joins",
         [](Model& model) {
             model.tip = SceneObject::Create("Bell");
             // The bell has already stood as a root, so its place has to be worked out anew under
             // the tail.
             model.tip->SetParent(model.tail.Get());
         }},
        {"a part leaves with what hangs on it", [](Model& model) { model.tail->SetParent(nullptr); }},
        {"a part is destroyed alone", [](Model& model) { model.tail->Destroy(); }},
        {"the player is disabled", [](Model& model) { model.clips->SetEnabled(false); }},
        {"the player is destroyed alone", [](Model& model) { Destroy(model.clips.Get()); }},
        {"the cat is put away", [](Model& model) { model.cat->SetActive(false); }},
        {"another clip follows", [](Model& model) { model.clips->Play(MakeClip("Tip", "0: 0, 9: 9")); }},
        {"a pose is chosen by hand", [](Model& model) { model.clips->SetTime(1.5f); }},
        {"two players share a part",
         [](Model& model) { model.cat->AddComponent<ClipPlayer>().Play(MakeClip("Body", "0: 0, 9: 9")); }},
        {"a part has a player of its own",
         [](Model& model) { model.tail->AddComponent<ClipPlayer>().Play(MakeClip("Tip", "0: 0, 9: 9")); }},
    };
    for (const auto& [name, happens] : cases) {
        SCOPED_TRACE(name);
        Model quiet, asked;
        for (Model* model : {&quiet, &asked}) model->clips->Play(swing);
        const auto run = [&](int frames) {
            for (; frames > 0; --frames) {
                // Reading the matrices brings the poses of the asked cat up to date before every
                // frame; the quiet one is left alone until the comparison.
                for (const auto& part : asked.All())
                    if (part) part->transform.Matrix();
                Run(1);
            }
        };
        run(20);
        // The change comes a third of a second into a loop of 2 s, while parts are moving, and has
        // as long again to show its effects.
        for (Model* model : {&quiet, &asked}) happens(*model);
        run(20);
        // Counts down from the tip, so a child of the quiet cat is asked before its parents and
        // can't profit from their having been asked. The test comes before the decrement, so the
        // unsigned index ends properly after 0.
        for (std::size_t part = quiet.All().size(); part-- > 0;) {
            // A part that is gone must be gone in both cats; only then may it be skipped.
            ASSERT_EQ(!quiet.All()[part], !asked.All()[part]);
            if (!quiet.All()[part]) continue;
            const Transform &place = quiet.All()[part]->transform, &expected = asked.All()[part]->transform;
            EXPECT_EQ(place.Matrix(), expected.Matrix());
            EXPECT_EQ(place.LocalPosition(), expected.LocalPosition());
            EXPECT_EQ(place.Rotation(), expected.Rotation());
        }
    }
}

TEST_F(ClipPlayerTest, AVersionTellsThatAPoseHasMovedWhatHangsOnIt)
{
    auto hasMoved = [this, last = 0u]() mutable {
        Run(1);
        // Asking for the matrix settles a waiting pose, so that the version read next includes it.
        tail.transform.Matrix();
        return std::exchange(last, tail.transform.Version()) != last;
    };
    hasMoved();
    EXPECT_FALSE(hasMoved());
    clips.Play(MakeClip("Body", "0: 0, 0.05: 0 1 0"));
    // The clip's 0.05 s are three frames, and in each of them Tail is carried along by Body.
    for (int frame = 0; frame < 3; ++frame) EXPECT_TRUE(hasMoved()) << frame;
    EXPECT_FALSE(hasMoved()) << "the clip is over";
}

/// Its last hooks still find it where it was seen.
TEST_F(ClipPlayerTest, ADestroyedPartHasStoodWhereItsPoseWas)
{
    clips.Play(MakeClip("Body", "0: 0, 0.5: 0 1 0"));
    Run(40);
    tail.Destroy();
    // 40 frames outlast the clip, so Body rests at 1, and Tail, with no offset of its own, stands
    // there too.
    EXPECT_EQ(tail.transform.Position(), glm::vec3(0, 1, 0));
}

TEST_F(ClipPlayerTest, SendsEachEventOnceALoop)
{
    heard.clear();
    cat.AddComponent<Ears>();
    const auto clip = MakeClip("Body", "0: 0, 0.5: 0", true);
    clip->events = {{0, "begin"}, {0.25f, "middle"}, {0.5f, "end"}};
    clips.Play(clip);
    // 29 frames are 0.483 s, just short of the end at 0.5. Six more reach 0.583 s, which passes
    // "end" and the next "begin" but not the next "middle" at 0.75.
    Run(29);
    EXPECT_THAT(heard, ElementsAre("begin", "middle"));
    Run(6);
    EXPECT_THAT(heard, ElementsAre("begin", "middle", "end", "begin"));
}

TEST_F(ClipPlayerTest, AnimatorPlaysItsFirstStateAndIgnoresUnknownOnes)
{
    SceneObject& ship = SceneObject::Create("Ship");
    // Inactive while its states are filled in, because the animator starts the first one on
    // becoming active.
    ship.SetActive(false);
    Animator& animator = ship.AddComponent<Animator>();
    animator.states = {{"idle", MakeClip("Sail", "0: 0")}, {"land", MakeClip("Sail", "0: 0")}};
    ship.SetActive(true);
    EXPECT_EQ(animator.Clip(), animator.states[0].clip);
    animator.Play("land");
    // An unknown name leaves the current state, "land", as it is.
    animator.Play("dive");
    EXPECT_EQ(animator.Clip(), animator.states[1].clip);
}

}  // namespace
}  // namespace engine
