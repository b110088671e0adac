/*
 * Fills the tables by which content is loaded: which reader turns a stored asset of a given ending
 * into which class, which components exist and which shorthands apply. The readers defined here
 * cover templates and texts; the other kinds bring theirs from elsewhere. Player calls
 * AddEngineContent in its constructor, on the ContentTypes it owns.
 */
#include "engine/EngineContent.h"

#include "engine/assets/Manifest.h"
#include "engine/assets/Picture.h"
#include "engine/assets/Template.h"
#include "engine/assets/TextAsset.h"
#include "engine/audio/AudioSource.h"
#include "engine/motion/AnimationClip.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/FlyPath.h"
#include "engine/nav/Follower.h"
#include "engine/nav/PathGrids.h"
#include "engine/nav/Seeker.h"
#include "engine/render/Camera.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/SolidPart.h"
#include "engine/render/SolidShorthands.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/BoxCollider.h"
#include "engine/scene/PolygonCollider.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Effects.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Mask.h"
#include "engine/ui/PictureAnimator.h"
#include "engine/ui/RectShorthands.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/text/Font.h"

namespace engine {
namespace {

// Serves Template and SceneTemplate alike, since both are made from the same built tree. Bytes
// that can't be read as a template give null.
template <class T>
std::shared_ptr<Asset> ReadTemplateAsset(const StoredAsset& stored)
{
    TemplateObject root;
    if (!ReadTemplate(stored.bytes, root)) return nullptr;
    // The temporary from ReadingWithLinks lives until this statement ends, so its link can be used
    // throughout BuildTemplate.
    return std::make_shared<T>(BuildTemplate(root, ReadingWithLinks(stored).link));
}

std::shared_ptr<Asset> ReadText(const StoredAsset& stored)
{
    // Copies the bytes, so the text doesn't depend on the stored ones; an empty file gives an
    // empty text, not null.
    return std::make_shared<TextAsset>(std::string(stored.bytes));
}

}  // namespace

void AddEngineContent(ContentTypes& types)
{
    // Assigns the whole table, so kinds added earlier are lost, while components and shorthands
    // below are only added to. The two picture kinds also name DecodePicture, work that can be
    // done on the loading thread before the reader runs.
    types.kinds = {
        {".prefab", &TypeOf<Template>(), &ReadTemplateAsset<Template>},
        {".zentra", &TypeOf<SceneTemplate>(), &ReadTemplateAsset<SceneTemplate>},
        {".png", &TypeOf<Texture>(), &ReadTexture, false, &DecodePicture},
        {".spriteatlas", &TypeOf<Atlas>(), &ReadAtlas, false, &DecodePicture},
        {".txt", &TypeOf<TextAsset>(), &ReadText},
        {".ogg", &TypeOf<AudioClip>(), &ReadAudioClip},
        {".mp3", &TypeOf<AudioClip>(), &ReadAudioClip},
        {".wav", &TypeOf<AudioClip>(), &ReadAudioClip},
        DataKind<AnimationClip>(".anim"),
        DataKind<Font>(".font"),
        DataKind<Manifest>(".manifest"),
        DataKind<Material>(".mat"),
        DataKind<RenderTexture>(".rendertexture"),
    };
    // A new component class has to join one of these lists to be known as loadable.
    types.components.Add<AudioListener, AudioSource>();
    types.components.Add<Animator, BoxCollider, Camera, ClipPlayer, FlyPath, Follower, ParticleSystem, PathGrids,
                         PolygonCollider, Seeker, SimpleAnimation, SolidPart, SpriteRenderer>();
    types.components.Add<AspectFitter, Canvas, CanvasGroup, CanvasScaler, ContentFitter, GridLayout, Image, Label,
                         LineLayout, Mask, Outline, PictureAnimator, RawImage, RectTransform, Shadow>();
    types.components.Add<EventSystem, Button, Toggle, Slider, Dropdown, InputField, ScrollView>();
    // Appends, so what is already listed stays in front, and a second call would list every
    // shorthand twice.
    for (const auto& shorthands : {RectShorthands(), SolidShorthands()})
        types.shorthands.insert(types.shorthands.end(), shorthands.begin(), shorthands.end());
}

}  // namespace engine
