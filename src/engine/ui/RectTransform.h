#pragma once

#include <glm/glm.hpp>

#include "engine/scene/SceneObject.h"

namespace engine {

class Camera;

/// A rectangle by its bottom left corner.
struct Rect {
    glm::vec2 min{0}, size{0};
    glm::vec2 Max() const { return min + size; }
    glm::vec2 Center() const { return min + size * 0.5f; }
    bool Contains(glm::vec2 point) const
    {
        return point.x >= min.x && point.y >= min.y && point.x < Max().x && point.y < Max().y;
    }
    friend bool operator==(const Rect&, const Rect&) = default;
};

enum class Axis { Horizontal = 0, Vertical = 1 };
std::span<const EnumEntry> EnumNames(Axis);

/// Gives a scene object a rectangle that follows its parent's.
///
/// The anchors are two points of the parent's rectangle, as parts of its size. The own rectangle is the one between
/// them, larger by `Extra`; where the anchors are one point, `Extra` is the whole size. The pivot is the point of the
/// own rectangle at which the object stands, turns and grows.
///
/// Where it stands is the transform's business: to move it there and to set the anchored position are the same. When
/// the parent's rectangle changes, everything below takes its new place at once. Sizes are right whenever they are
/// read.
class RectTransform final : public Component {
public:
    static void Describe(TypeBuilder<RectTransform>& type);

    glm::vec2 AnchorMin() const { return anchorMin; }
    glm::vec2 AnchorMax() const { return anchorMax; }
    glm::vec2 Pivot() const { return pivot; }
    glm::vec2 Extra() const { return extra; }
    /// These keep the anchored position and the extra size.
    void SetAnchors(glm::vec2 min, glm::vec2 max);
    void SetPivot(glm::vec2 value);
    void SetExtra(glm::vec2 value);

    /// From the anchors to the pivot.
    glm::vec2 AnchoredPosition() const;
    void SetAnchoredPosition(glm::vec2 value);

    /// From the lower left anchor to the lower left corner, and from the upper right anchor to the upper right one.
    glm::vec2 OffsetMin() const { return AnchoredPosition() - extra * pivot; }
    glm::vec2 OffsetMax() const { return AnchoredPosition() + extra * (1.0f - pivot); }
    void SetOffsets(glm::vec2 min, glm::vec2 max);
    /// Covers the parent's rectangle.
    void Fill();

    glm::vec2 Size() const { return Stretch() + extra; }
    float Width() const { return Size().x; }
    float Height() const { return Size().y; }
    /// The anchors stay.
    void SetSize(glm::vec2 value);
    void SetSize(Axis axis, float value);

    /// In its own space, whose origin is the pivot.
    Rect OwnRect() const;
    /// The smallest upright rectangle in the own space that holds the other one.
    Rect BoundsOf(const RectTransform& other) const;
    /// The point of its plane that shows at a point of the screen: in the own space, and (0, 0) if there is none.
    /// Without a camera the screen's pixels are the world's units, as on an overlay.
    glm::vec2 FromScreen(glm::vec2 screenPoint, const Camera* camera) const;

    RectTransform* Parent() const;  ///< none where the parent has no rectangle

    void OnCreated() override { JoinParent(); }
    void OnParentChanged() override { JoinParent(); }
    void OnChildrenChanged() override;
    void OnEnabled() override { MarkParentLayouts(); }
    void OnDisabled() override { MarkParentLayouts(); }

private:
    Rect ParentRect() const;
    glm::vec2 Stretch() const;
    glm::vec2 AnchorPoint() const;
    void JoinParent();
    void Place();
    void Announce();
    void MarkParentLayouts() const;

    glm::vec2 anchorMin{0.5f}, anchorMax{0.5f}, pivot{0.5f};
    glm::vec2 extra{100};
    glm::vec2 position{0};  ///< anchored, for as long as the transform still stands where `Place` has put it
    glm::vec2 placed{0};
    Rect announced;  ///< what the components and children know of
};

/// For components that depend on the size of their object's rectangle.
class RectListener {
public:
    virtual ~RectListener() = default;
    virtual void OnRectChanged() = 0;
};

}  // namespace engine
