/*
 * Turns a ring of pages by one number, `turned`, from which ShowAt derives the place of each page
 * and the dot that is lit. Both the running Play task and a sideways drag change that number, so a
 * drag stops the task when it begins and starts it anew when it ends. Pages and dots share their
 * indices and must be added and removed together.
 */
#include "ui/lists/Swiper.h"

#include "engine/device/Input.h"
#include "engine/ui/Canvas.h"
#include "ui/windows/UIModule.h"

namespace ui {

void Swiper::Describe(engine::TypeBuilder<Swiper>& type)
{
    type.Name("GameFrame.UI.Swiper").Base<engine::Component>();
    type.Field<&Swiper::sliderSpeed>("sliderSpeed")
        .Field<&Swiper::padding>("padding")
        .Field<&Swiper::pageWidth>("pageWidth");
}

void Swiper::OnCreated()
{
    content = GetObject().Find("Viewport/Content");
    dotsRoot = GetObject().Find("Viewport/Dots");
    // The first dot is only the template: it stays hidden, and Add switches its copies on.
    dotsRoot->Child(0).SetActive(false);
}

void Swiper::AddAllData(std::span<SwiperItem* const> added)
{
    if (added.empty()) return;
    for (SwiperItem* page : added) Add(*page);
    ShowAt(0);
    // Ends a Play that an earlier call started; two at once would both move the pages.
    StopTasks();
    Play(4);
}

void Swiper::Add(SwiperItem& page)
{
    if (pageWidth == 0) pageWidth = page.GetObject().GetComponent<engine::RectTransform>()->Width();
    page.GetObject().SetParent(content.Get(), engine::Keep::LocalPlace);
    page.GetTransform().SetLocalScale(glm::vec3(1));
    page.ClickRemoveEvent.Add(engine::Callback<void(SwiperItem&)>::To<&Swiper::Remove>(this));
    pages.emplace_back(page);
    dots.emplace_back(engine::SceneObject::Copy(dotsRoot->Child(0), {.parent = dotsRoot.Get(), .active = true}));
}

void Swiper::Remove(SwiperItem& page)
{
    StopTasks();
    // The last page isn't taken out, the whole carousel is hidden instead. So ShowAt below finds
    // at least one page.
    if (pages.size() == 1) return GetObject().SetActive(false);
    const auto place = std::find(pages.begin(), pages.end(), &page) - pages.begin();
    dots.at(place)->Destroy();
    dots.erase(dots.begin() + place);
    pages.erase(pages.begin() + place);
    page.Dispose();
    ShowAt(0);
}

void Swiper::OnDragPossible(const engine::PointerEvent& event)
{
    if (auto* view = GetObject().GetComponentInParents<engine::ScrollView>()) view->OnDragPossible(event);
}

void Swiper::OnBeginDrag(const engine::PointerEvent& event)
{
    const glm::vec2 way = glm::abs(event.position - event.pressPosition);
    // The direction at the start decides for the whole drag. Without a ScrollView above, an
    // upright drag turns the pages too.
    scrolled = way.y > way.x ? GetObject().GetComponentInParents<engine::ScrollView>() : nullptr;
    scrolled ? scrolled->OnBeginDrag(event) : StopTasks();
}

void Swiper::OnEndDrag(const engine::PointerEvent& event) { scrolled ? scrolled->OnEndDrag(event) : void(Play(0)); }

void Swiper::OnDrag(const engine::PointerEvent& event)
{
    if (scrolled) return scrolled->OnDrag(event);
    // A finger moving right makes `turned` smaller, which moves the pages right as well.
    if (pages.size() > 1) ShowAt(turned - event.delta.x * UIModule::I().UnitsPerPixel());
}

/// Every page stands where the ring brings it nearest behind the centre, at most one page before it: so there is always
/// one on either side of a gap.
void Swiper::ShowAt(float distance)
{
    // Needs at least one page, else it would divide by zero. With three pages and a pitch of 100,
    // a distance of -50 wraps to 250; the pages then stand at 50, 150 and -50.
    const float ring = Pitch() * float(pages.size());
    turned = distance - ring * std::floor(distance / ring);
    for (std::size_t i = 0; i < pages.size(); ++i) {
        const float x = Pitch() * float(i) - turned;
        pages[i]->GetTransform().SetLocalPosition({x < -Pitch() ? x + ring : x, 0, 0});
    }
    // Past the middle of the last gap rounding gives the number of pages, which the remainder
    // turns into 0, the first page.
    SelectDot(int(std::round(turned / Pitch())) % int(pages.size()));
}

void Swiper::SelectDot(int index)
{
    currentIndex = index;
    for (int i = 0; i < int(dots.size()); ++i) dots[i]->Child(1).SetActive(i == index);
}

/// Also while somebody looks at a page: its price mustn't change under the finger.
engine::Task<> Swiper::Rest(float seconds)
{
    // A pointer on the carousel starts the wait from the beginning; a wait of 0 ends at once
    // without looking for one.
    for (float left = seconds; left > 0; co_await engine::NextFrame())
        left = IsPointedAt() ? seconds : left - engine::Clock::Delta();
}

bool Swiper::IsPointedAt() const
{
    using engine::Input;
    if (Input::IsTouchDevice() && Input::Touches().empty()) return false;  // the last finger has left
    const auto hits = engine::Canvases::Get().HitTest(Input::PointerPosition());
    return !hits.empty() && hits.front()->GetObject().GetComponentInParents<Swiper>() == this;
}

engine::Task<> Swiper::Play(float pause)
{
    while (pages.size() > 1) {
        co_await Rest(pause);
        // The next full page to come, even from an exact stop: 130 leads to 200, and 200 to 300.
        // `at` may reach the ring's full length, since only ShowAt wraps it.
        const float next = (std::floor(turned / Pitch()) + 1) * Pitch();
        for (float at = turned; at < next; co_await engine::NextFrame()) {
            at = std::min(next, at + sliderSpeed * 10 * engine::Clock::Delta());
            ShowAt(at);
        }
        pause = 2;
    }
}

}  // namespace ui
