/*
 * Plays the sample scene without drawing it and checks what a player would notice: the cat's
 * walks, the diary window, the layout in other window shapes and the cost of a damaged bundle. The
 * scene fixture points the asset path at the content, starts the program through app::Start and
 * drives the Player in steps of simulated time, so a test moves on by calling Frame or a helper
 * built on it. Input goes in as events at screen points, worked out from canvas rectangles or
 * through the main camera. The last fixture runs the built program as a process of its own and
 * judges its exit status, output and screenshots.
 */
#include <gmock/gmock.h>

#include <filesystem>

#include "RunProgram.h"
#include "Sample.h"
#include "TestPaths.h"
#include "app/Start.h"
#include "engine/Finger.h"
#include "engine/LogLines.h"
#include "engine/Player.h"
#include "engine/TemporaryFolder.h"
#include "engine/base/Files.h"
#include "engine/base/Paths.h"
#include "engine/motion/ObjectTweens.h"
#include "engine/nav/PathGrids.h"
#include "engine/scene/Layers.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"

namespace sample {
namespace {

using namespace engine;

/// The sample as somebody plays it, with a mouse and frames of 1/60 s.
class SampleTest : public testing::Test, protected Finger {
protected:
    // The constructor runs before SetUp, so the types are known by the time content is opened.
    SampleTest() { app::AddContentTypes(ContentTypes::Get()); }
    // Paths are shared by the whole process, so the ones found at the beginning go back for
    // whatever test comes next.
    ~SampleTest() override { Paths::Set(before); }

    void SetUp() override { Open(kContent); }
    // Builds on the paths in before, so a second call does not pile up on the first. The picture
    // gets at most 2 s of frames to be complete. A failed ASSERT_TRUE returns from this function:
    // called from SetUp it makes gtest skip the test body, but called from a test body it lets
    // that body go on.
    void Open(const std::string& content)
    {
        Paths paths = before;
        paths.streamingAssets = content;
        Paths::Set(paths);
        app::Start();
        ASSERT_TRUE(RunUntil([] { return app::IsPictureComplete(); }, 2));
        Frame();
    }

    // The size in screen is read anew for each frame, so a test reshapes the window by assigning
    // to it.
    void Frame(std::vector<InputEvent> events = {}, double passed = 1.0 / 60)
    {
        player.Frame({.passed = passed, .screen = screen, .draws = false, .events = std::move(events)});
    }
    // Counts frames, not real time: 0.5 s are 30 frames.
    void Run(double seconds)
    {
        for (int i = 0; i < seconds * 60; ++i) Frame();
    }
    /// Goes on until the condition holds; false if that takes too long.
    template <class Condition>
    bool RunUntil(Condition condition, double seconds)
    {
        // The condition is asked before each frame, so one that already holds costs none. It is
        // asked once more on return, so a condition with side effects must bear being called twice
        // in a row.
        for (int i = 0; i < seconds * 60 && !condition(); ++i) Frame();
        return condition();
    }

    void Tap(glm::vec2 point)
    {
        Click(point);
        Frame();
    }
    void TapFloor(const glm::vec3& place) { Tap(Camera::Main()->WorldToScreen(place)); }
    /// The middle of something on a canvas.
    static glm::vec2 MiddleOf(std::string_view path)
    {
        // OwnRect is in the object's own space, so its centre goes through the transform. The
        // result is used as a screen point, which relies on a canvas having pixels as its world
        // units.
        const RectTransform& rect = *Find(path).GetComponent<RectTransform>();
        return rect.GetTransform().ToWorld({rect.OwnRect().Center(), 0});
    }
    void TapOn(std::string_view path) { Tap(MiddleOf(path)); }

    static SceneObject& Find(std::string_view path)
    {
        // "Interface/Diary button" is split into the root "Interface", looked up in the world, and
        // "Diary button", looked up below it. A path without a slash names a root alone. What
        // cannot be found throws with the path as its message, so callers may use the result
        // without a check.
        const std::size_t slash = path.find('/');
        SceneObject* root = World::Get().FindByName(path.substr(0, slash));
        SceneObject* found = root && slash != path.npos ? root->Find(path.substr(slash + 1)) : root;
        if (!found) throw std::invalid_argument(std::string(path));
        return *found;
    }
    SceneObject& CatObject() { return Find("Cat"); }
    glm::vec3 CatPlace() { return CatObject().transform.Position(); }
    SceneObject& OpenDiary()
    {
        TapOn("Interface/Diary button");
        EXPECT_TRUE(RunUntil([] { return World::Get().FindByName("Diary"); }, 1));
        // The object exists before its opening is over. After half a second more, tests may rely
        // on the panel standing at full scale.
        Run(0.5);
        return Find("Diary");
    }

    /// Lets the cat walk to where it was sent; how far it went.
    float Walk()
    {
        // The length is the sum of the steps between frames, so a detour counts in full, unlike
        // the distance from start to end. Each call of the condition also checks that the cat
        // stands in no box of the Obstacle layer. The extra call at the end of RunUntil adds
        // nothing, since the cat has not moved in between.
        Cat& cat = *CatObject().GetComponent<Cat>();
        float length = 0;
        glm::vec3 last = CatPlace();
        EXPECT_TRUE(RunUntil(
            [&] {
                length += glm::distance(last, CatPlace());
                last = CatPlace();
                for (const BoxCollider* box : World::Get().FindComponents<BoxCollider>())
                    if (box->GetObject().Layer() == Layers::Index("Obstacle"))
                        EXPECT_FALSE(Covers(box->WorldBounds(), last)) << box->GetObject().Path();
                return !cat.Walks();
            },
            15));
        return length;
    }
    // Seen from above: height is ignored, and a place right on the edge is not covered.
    static bool Covers(const Bounds& box, const glm::vec3& place)
    {
        return place.x > box.min.x && place.x < box.max.x && place.z > box.min.z && place.z < box.max.z;
    }

    inline static const std::string kContent = BuildFolder() + "/sample/content/assets";
    const Paths before = Paths::Get();
    glm::ivec2 screen{1080, 1920};
    Player player;

private:
    // Each event that Finger hands over gets a frame of its own, so a drag of ten moves is spread
    // over ten frames and has a speed.
    void Act(Kind what, glm::vec2 place) override { Frame({{.kind = what, .position = place}}); }
};

TEST_F(SampleTest, TheCatWalksRoundWhatStandsInItsWaySwingingItsLimbs)
{
    const glm::vec3 behindTheTable(3.7f, 0, 5.2f);
    TapFloor(behindTheTable);
    Run(0.3);
    const glm::quat leg = Find("Cat/LeftLeg").transform.LocalRotation();
    Run(0.2);
    // A quaternion and its negative are the same turn, hence abs. The dot product is the cosine of
    // half the angle between the two poses, so below 0.99 means that the leg swung by more than
    // about 16 degrees in 0.2 s.
    EXPECT_LT(std::abs(glm::dot(leg, Find("Cat/LeftLeg").transform.LocalRotation())), 0.99f);
    Walk();
    EXPECT_LT(glm::distance(CatPlace(), behindTheTable), 0.4f);
    Run(0.1);
    EXPECT_GT(glm::dot(leg, glm::quat(1, 0, 0, 0)), 0.0f);
}

TEST_F(SampleTest, ABoxInItsWayIsWalkedRoundUntilItIsTakenAway)
{
    const glm::vec3 start = CatPlace(), beyond = {start.x, 0, start.z + 4};
    TapOn("Interface/Parcel button");
    Run(0.5);  // until it has fallen
    TapFloor(beyond);
    const float round = Walk();
    // The straight way is 4 long, so a length above 4.4 can only come from a detour.
    EXPECT_GT(round, 4.4f);

    TapOn("Interface/Parcel button");
    TapFloor(start);
    // The same 4 back, now with nothing in between.
    EXPECT_NEAR(Walk(), 4, 0.3f);
}

TEST_F(SampleTest, AWindowKeepsItsTapsForItself)
{
    const glm::vec3 place = CatPlace();
    SceneObject& diary = OpenDiary();
    EXPECT_EQ(diary.Find("Panel")->transform.LocalScale(), glm::vec3(1));
    const AudioSource& sound = *diary.GetComponent<AudioSource>();
    EXPECT_FALSE(sound.Playing());
    TapOn("Diary/Panel/Meow");
    EXPECT_TRUE(sound.Playing());
    TapOn("Diary/Panel/Meow");
    EXPECT_EQ(diary.Find("Panel/Meow/Text")->GetComponent<Label>()->Text(), "喵 Meow! 2");

    // Close to the edge of the 1920 high screen, where the panel does not reach but the open
    // window must still hold the tap back.
    Tap({540, 1900});  // beside the panel
    // A Ref turns empty when its object is destroyed, so it can be asked after the close, where
    // the plain reference diary can not.
    const Ref<SceneObject> window = diary;
    TapOn("Diary/Panel/Close");
    EXPECT_TRUE(RunUntil([&] { return !window; }, 1));
    Run(0.5);
    EXPECT_EQ(CatPlace(), place) << "a tap went through to the floor";
    // The counterpart: with the window gone, the floor gets its taps again.
    TapFloor({0, 0, 3});
    EXPECT_TRUE(CatObject().GetComponent<Cat>()->Walks());
}

TEST_F(SampleTest, TheLinesOfTheDiaryCoastAndStop)
{
    OpenDiary();
    const ScrollView& lines = *Find("Diary/Panel/Lines").GetComponent<ScrollView>();
    EXPECT_EQ(lines.Content()->GetObject().ChildCount(), DiaryWindow::kDays + 1);
    EXPECT_EQ(lines.Position().y, 1);
    glm::vec2 finger = MiddleOf("Diary/Panel/Lines");
    Press(finger);
    // Ten moves of 30, one per frame, pull the content by about 300, at a speed of 1800 per second
    // when the finger lets go.
    for (int i = 0; i < 10; ++i) MoveTo(finger += glm::vec2(0, 30));
    Release(finger);
    const float released = lines.Content()->AnchoredPosition().y;
    EXPECT_NEAR(released, 300, 40);
    // The speed has to reach exactly 0, not just become small, and the content must have coasted
    // on by more than 100 until then.
    EXPECT_TRUE(RunUntil([&] { return lines.Velocity().y == 0; }, 8));
    EXPECT_GT(lines.Content()->AnchoredPosition().y, released + 100);
}

TEST_F(SampleTest, NothingIsCutOffWhateverTheShapeOfTheWindow)
{
    for (const glm::ivec2 size : {glm::ivec2(1440, 1920), glm::ivec2(500, 1500), glm::ivec2(240, 320)}) {
        screen = size;
        Frame();
        Frame();
        // Half a pixel of slack on each side for rounding: a width of 240 allows from -0.5 to
        // 240.5.
        const Rect picture{glm::vec2(-0.5f), glm::vec2(size) + 1.0f};
        for (const Button* button : World::Get().FindComponents<Button>()) {
            const Rect own = button->GetObject().GetComponent<RectTransform>()->OwnRect();
            for (const glm::vec2 corner : {own.min, own.Max()})
                EXPECT_TRUE(picture.Contains(button->GetTransform().ToWorld({corner, 0}))) << button->Name() << size.x;
        }
        for (const char* wall : {"Back wall/Window", "Front wall/Mat", "Left table", "Right table"})
            EXPECT_TRUE(picture.Contains(Camera::Main()->WorldToScreen(Find(wall).transform.Position()))) << wall;
        const float unit = Camera::Main()->WorldToScreen({1, 0, 0}).x - Camera::Main()->WorldToScreen({0, 0, 0}).x;
        // The tighter side decides how many pixels a world unit gets: 1440x1920 gives min(160,
        // 120) = 120, while 500x1500 is bound by its width and gives about 55.6.
        EXPECT_NEAR(unit, std::min(size.x / 9.0f, size.y / 16.0f), 0.01f);
    }
}

TEST_F(SampleTest, ACatThatIsDestroyedInMidStrideLeavesNothingBehind)
{
    // The first parameter is the object that a task belongs to. The bodies do not use it, but the
    // checks below depend on it: a task ends with its object.
    struct Chores {
        static Task<> Sit(SceneObject& cat) { co_await Seconds(100); }
        static Task<> Load(SceneObject& cat)
        {
            co_await Done(Assets::Get().OpenFile(Paths::Get().streamingAssets + "/Sample"));
            ADD_FAILURE() << "a task of a destroyed object went on";
        }
        // Belongs to the floor, so it outlives the cat and can report that the chore it waited for
        // was cancelled.
        static Task<> Await(SceneObject& friendly, Task<> chore, bool* gone)
        {
            co_await chore;
            *gone = chore.Cancelled();
        }
    };
    TapFloor({3.7f, 0, 5.2f});
    Run(0.5);
    SceneObject& cat = CatObject();
    const Ref<SceneObject> object = cat;
    const Ref<Cat> component = cat.GetComponent<Cat>();
    const Ref<SceneObject> head = cat.Find("Head");
    bool awaited[100] = {};
    // A hundred tasks end in one Destroy, and each wakes another task while that is going on.
    for (bool& gone : awaited) Chores::Await(Find("Floor"), Chores::Sit(cat), &gone);
    Chores::Load(cat);
    const Tween jump = TweenLocalPosition(*head, Along::Y, 3, 5);
    auto& voice = cat.AddComponent<AudioSource>();
    voice.SetClip(Find("Interface/Clock").GetComponent<AudioSource>()->Clip());
    voice.Play();

    cat.Destroy();
    EXPECT_FALSE(object);
    EXPECT_FALSE(component);
    EXPECT_FALSE(head);
    // No frame has run since Destroy, so the waiting tasks must have been resumed from within it.
    EXPECT_THAT(awaited, testing::Each(true));
    EXPECT_EQ(World::Get().FindByName("Cat"), nullptr);
    // Gives the load time to finish, which would wake Load if it were still alive, and the tween
    // time to find its target gone.
    Run(1);
    EXPECT_FALSE(jump);
    // Floor and parcel button both hold a Ref to the cat, which is empty now, and must cope with
    // that.
    TapFloor({0, 0, 3});
    TapOn("Interface/Parcel button");
    EXPECT_TRUE(Find("Parcel").ActiveSelf());
}

TEST_F(SampleTest, AWindowThatIsClosedBeforeItHasComeStaysAway)
{
    Assets::Get().SetSlow(3);
    TapOn("Interface/Diary button");
    const double began = Clock::Unscaled();
    Run(1);
    EXPECT_NEAR(Clock::Unscaled() - began, 1, 0.05) << "frames wait for the load";
    // The second press comes while the window is still loading and takes the wish back. The 4 s
    // after it outlast the slowed load, so a window that came late would be seen.
    TapOn("Interface/Diary button");
    Run(4);
    EXPECT_FALSE(World::Get().FindByName("Diary"));
    TapOn("Interface/Diary button");
    Run(4);
    EXPECT_TRUE(World::Get().FindByName("Diary"));
}

/// The room without one of its bundles, or with half of it.
class DamagedSampleTest : public SampleTest, public testing::WithParamInterface<bool> {
protected:
    void SetUp() override {}  // it is opened with the damage
    LogLines log;
};

TEST_P(DamagedSampleTest, CostsOneLineThatNamesItAndTheRestWorks)
{
    const TemporaryFolder folder;
    // The damage is done to a copy, as the content in the build folder is shared with the other
    // tests.
    std::filesystem::copy(kContent, folder / "assets", std::filesystem::copy_options::recursive);
    const std::string pictures = folder / "assets/uiatlas/sample.spriteatlas.zentra3d";
    const auto size = std::filesystem::file_size(pictures);
    if (GetParam())
        std::filesystem::remove(pictures);
    else
        std::filesystem::resize_file(pictures, size / 2);
    Open(folder / "assets");

    OpenDiary();
    TapOn("Diary/Panel/Meow");
    EXPECT_EQ(Find("Diary/Panel/Meow/Text").GetComponent<Label>()->Text(), "喵 Meow! 1");
    // ElementsAre with one matcher asks for exactly one error in both cases, although the diary
    // was opened and used after the damage.
    EXPECT_THAT(log.TakeErrors(), testing::ElementsAre(testing::HasSubstr("sample.spriteatlas")));
}
INSTANTIATE_TEST_SUITE_P(Bundle, DamagedSampleTest, testing::Bool(),
                         [](const auto& info) { return info.param ? "Missing" : "CutShort"; });

// --- the whole program -------------------------------------------------------------------------------------------

class SampleProgramTest : public testing::Test {
protected:
    // The data folder lies in the fixture's temporary folder, so tests do not see each other's
    // data, while two runs within one test share it.
    ProgramRun Run(const std::string& options)
    {
        return RunProgram(BuildFolder() + "/sample/sample --headless --data " + folder / "data" + " " + options);
    }
    TemporaryFolder folder;
};

TEST_F(SampleProgramTest, TheSameRunTwiceIsTheSamePictureToTheByte)
{
    const auto play = [&](const std::string& name) {
        const std::string picture = folder / name;
        const ProgramRun run = Run("--seconds 5 --seed 1 --size 270x480 --do '1 walk 3.7 5.2' --screenshot " + picture);
        EXPECT_EQ(run.status, 0) << run.output;
        return Files::Read(picture).value_or("");
    };
    const std::string first = play("first.png");
    // An unreadable screenshot is read as an empty string, and two of those would be equal, so the
    // first must have a real size.
    EXPECT_GT(first.size(), 10000u);
    // Compared inside EXPECT_TRUE, as EXPECT_EQ would print both pictures when they differ.
    EXPECT_TRUE(first == play("second.png"));
}

TEST_F(SampleProgramTest, AComponentThatAlwaysThrowsCostsOnlyItself)
{
    // The button is pressed 0.4 s after the fault began, so the program has to get through many
    // throwing frames first. The run still reaches its end, yet reports the errors by its status
    // 1.
    const ProgramRun run = Run("--seconds 1 --do '0.5 fault' --do '0.9 press Diary button'");
    EXPECT_EQ(run.status, 1);
    EXPECT_THAT(run.output, testing::HasSubstr("Fault on Faulty"));
    EXPECT_THAT(run.output, testing::HasSubstr("quit"));
}

}  // namespace
}  // namespace sample
