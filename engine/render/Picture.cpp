/*
 * Draws the world, the images of further cameras and the portraits into textures, all kept in one
 * studio. Draw comes first in a frame; Blur, Paint, ShowInWindow, Read and Save then work on the
 * picture it left. Boards have to be shown before Draw, which forgets them at its end. Images and
 * portraits are handed out as texture names, 0 while there is none. Close throws the studio away,
 * and a later Draw opens a new one.
 */
#include "engine/render/Picture.h"

#include "engine/platform/GameWindow.h"
#include "engine/render/Camera.h"
#include "engine/render/CameraCrop.h"
#include "engine/render/Collector.h"
#include "engine/render/Cutaway.h"
#include "engine/render/Daylight.h"
#include "engine/render/DirectionalLight.h"
#include "engine/render/FreshPaint.h"
#include "engine/render/PictureFile.h"
#include "engine/render/Renderer.h"
#include "engine/scene/World.h"
#include "engine/time/Time.h"

#include <algorithm>

using namespace glm;

namespace
{
constexpr int ImageSamples = 4;

/// Notes that all is new.
struct SceneWatch : Entity
{
    SceneWatch()
    {
        World::sceneLoaded.Add(this, [this] { isSceneNew = true; });
    }

    // True at first, so that the first picture counts as a new scene, too.
    bool isSceneNew = true;
};

/// What a camera has drawn instead of the window.
struct CameraImage
{
    std::unique_ptr<SmoothTarget> target;
    double nextAt = 0;  // in real time
};

/// All that lives in the OpenGL context.
struct Studio
{
    void DrawImage(const Camera& camera, const SmoothTarget& image, bool canWait);
    void DrawImages();
    void DrawWorld(ivec2 size);
    void DrawWorld(const Camera& camera, const SmoothTarget& target, bool canWait);
    std::unique_ptr<DrawTexture> TakePortrait(const PersonLook& look);
    std::unique_ptr<DrawTexture> TakePortrait(const Prop& thing);
    std::unique_ptr<DrawTexture> Shoot(const FrameList& frame, View view);
    const DrawTexture& GetPicture() const { return full ? *full : world->GetPicture(); }

    Renderer renderer{Picture::GetGlyphs()};
    // Built with the paint rows of the renderer, so it must be declared after it.
    Collector collector{renderer.Paints()};
    std::unique_ptr<SmoothTarget> world;
    std::unique_ptr<DrawTexture> full;  // if the world is drawn in another size
    std::vector<std::unique_ptr<DrawTexture>> halves;
    std::map<const Camera*, CameraImage> images;
    std::map<std::string, std::unique_ptr<DrawTexture>> portraits;
    bool hasTimeForPortrait = true;  // for one a frame
    FrameCosts costs;
    SceneWatch watch;
};
std::unique_ptr<Studio> studio;
std::vector<FrameList::Board> boards;  // for the next frame
float widthToHeight = 16.0f / 9;
}  // namespace

static void OpenStudio()
{
    if (!studio)
        studio = std::make_unique<Studio>();
}

/// The brightest sun, moon or lamp among those on the layers takes the place of that of the hour.
static void TakeLightOf(LayerMask layers, Light& light)
{
    const DirectionalLight* brightest = nullptr;
    // Among equals the first in the list wins. Without any, the light stays as it was.
    for (const DirectionalLight* one : DirectionalLight::GetRunning())
        if (one && layers.Has(one->object->layer) && (!brightest || one->intensity > brightest->intensity))
            brightest = one;
    if (!brightest)
        return;
    light.sun = Daylight::Shine(brightest->color, brightest->intensity);
    // Lights shine forward, while direction points back to where the light comes from.
    light.direction = -brightest->object->GetForward();
}

/// Images have an hour of their own. Without a light of their own it comes over the left shoulder; on maps rather from
/// above, for long shadows would hide the ways.
static Light StudioLight(const ViewPoint& eye, float hour = 12)
{
    // Given along the axes of the eye, so that light keeps its side wherever the camera looks.
    // Once normalized, z has a share of 0.88 for an orthographic eye and 0.63 otherwise.
    const vec3 from = eye.orthographicSize > 0 ? vec3(-0.5f, 0.5f, -1.3f) : vec3(-0.5f, 1, -0.9f);
    Light light = Daylight::GetLightOf(hour);
    light.hazeDensity = 0;
    light.direction = eye.rotation * normalize(from);
    return light;
}

/// Maps show what is below a roof.
static void CutAway(View& view)
{
    constexpr std::size_t Most = 8;
    // Entries with the same number in both lists are opposite corners of one box. It lies along
    // the axes of the world, however its object is turned. Beyond eight, the rest is left out.
    for (const Cutaway* cutaway : Cutaway::GetRunning())
        if (cutaway && view.cutFrom.size() < Most)
        {
            view.cutFrom.push_back(cutaway->object->GetPosition() - cutaway->size * 0.5f);
            view.cutTo.push_back(cutaway->object->GetPosition() + cutaway->size * 0.5f);
        }
}

static vec4 FindFreshPaint()
{
    vec4 latest(0);
    for (const FreshPaint* paint : FreshPaint::GetRunning())
        if (paint)
            latest = vec4(paint->object->GetPosition(), paint->reach);
    return latest;
}

/// True if there is nothing on it yet.
template <class Target> static bool Renew(std::unique_ptr<Target>& target, ivec2 size, auto... more)
{
    // Compares the size alone: whoever changes the samples has to drop the target beforehand, as
    // DrawWorld does.
    if (target && target->GetSize() == size)
        return false;
    target = std::make_unique<Target>(size, more...);
    return true;
}

static PictureSettings SettingsFor(const Camera& camera)
{
    PictureSettings settings = Picture::settings;
    if (camera.isPlain)
    {
        settings.shadowDistance = 0;
        settings.finestDetail = 2;
    }
    return settings;
}

void Studio::DrawImage(const Camera& camera, const SmoothTarget& image, bool canWait)
{
    const Color& behind = camera.backdrop;
    View view{camera.GetViewPoint()};
    view.light = StudioLight(view.eye, camera.hour);
    // The colour is multiplied by the opacity: red at 0.5 becomes (0.5, 0, 0, 0.5).
    view.backdrop = vec4(behind.r, behind.g, behind.b, 1) * behind.a;
    view.seconds = static_cast<float>(Time::RealNow());
    TakeLightOf(camera.layers, view.light);
    if (camera.orthographicSize > 0)
        CutAway(view);
    renderer.DrawWorld(collector.Collect(camera, canWait), view, SettingsFor(camera), image);
}

static std::unique_ptr<DrawTexture> Keep(const DrawTexture& picture)
{
    // The picture belongs to its target and would go with it, hence the copy.
    auto kept = std::make_unique<DrawTexture>(picture.GetSize());
    picture.CopyTo(*kept);
    return kept;
}

/// Head and shoulders, a little from one side.
std::unique_ptr<DrawTexture> Studio::TakePortrait(const PersonLook& look)
{
    const Person person = Looks::Clothes().Dress(look);
    const Skeleton skeleton = PoseBody(Looks::Clothes().BodyJoints(), person.size, {});
    // Held until the shot is taken, or the row could go to others.
    const PaintRow row = renderer.Paints().RowFor(person.paints);
    FrameList frame;
    frame.Add(person, Looks::Clothes(), skeleton, mat4(1), *row, look.face);

    // Column 3 of the head joint is its position. The eye stands 0.55 aside and 1.9 ahead, about
    // 16 degrees off the front.
    const vec3 face = vec3(skeleton.head[3]) + vec3(0, 0.13f, 0);
    return Shoot(frame, {ViewPoint::Towards(face + vec3(0.55f, 0.1f, 1.9f), face, 18)});
}

/// From the front, as large as fits.
std::unique_ptr<DrawTexture> Studio::TakePortrait(const Prop& thing)
{
    const PaintRow row = renderer.Paints().RowFor(thing.paints);
    FrameList frame;
    frame.things.emplace_back(*thing.model, mat4(1), *row).texts = &thing.texts;

    const vec3 middle = thing.model->middle, half = thing.model->half;
    // One in front of the foremost point, so that no part lies behind the eye.
    ViewPoint eye = ViewPoint::Towards(middle + vec3(0, 0, half.z + 1), middle);
    // The portrait is square, so the larger half decides: 0.4 by 0.9 gives 0.9. Being above 0, it
    // also makes StudioLight choose the light of maps.
    eye.orthographicSize = std::max(half.x, half.y);
    return Shoot(frame, {eye});
}

std::unique_ptr<DrawTexture> Studio::Shoot(const FrameList& frame, View view)
{
    view.light = StudioLight(view.eye);
    view.backdrop = vec4(0);
    PictureSettings settings = Picture::settings;
    settings.shadowDistance = 0;  // hats would hide their faces
    const SmoothTarget target(ivec2(192), ImageSamples);
    renderer.DrawWorld(frame, view, settings, target);
    return Keep(target.GetPicture());
}

void Studio::DrawImages()
{
    // The keys are addresses: a camera that is gone must leave the list before another turns up at
    // the same place.
    std::erase_if(images, [](const auto& image) { return std::ranges::count(Camera::GetRunning(), image.first) == 0; });
    for (const Camera* camera : Camera::GetRunning())
    {
        if (!camera || !camera->HasImage())
            continue;
        auto& [target, nextAt] = images[camera];
        // A new or resized image is empty and is drawn at once, whatever nextAt says.
        const bool isEmpty = Renew(target, camera->GetImageSize(), ImageSamples);
        if (!isEmpty && Time::RealNow() < nextAt)
            continue;
        DrawImage(*camera, *target, isEmpty || !Picture::isLive);
        // Counted from now, so missed images are not made up for. Without a rate, the image is due
        // again in the next frame.
        nextAt = Time::RealNow() + (camera->imagesPerSecond > 0 ? 1 / camera->imagesPerSecond : 0);
    }
}

/// They are see-through at their edges, so the near ones come last.
static void SortFromBehind(std::vector<FrameList::Board>& boards, const ViewPoint& view)
{
    const auto nearness = [&](const FrameList::Board& board)
    {
        const vec3 middle = board.place * vec4(board.screen->Canvas() * 0.5f, 0, 1);
        // This is minus the distance ahead: boards at 10 and 2 give -10 and -2, so the farther
        // comes first. Equal ones keep the order in which they were shown.
        return dot(view.eye - middle, view.Ahead());
    };
    std::ranges::stable_sort(boards, {}, nearness);
}

void Studio::DrawWorld(const Camera& camera, const SmoothTarget& target, bool canWait)
{
    View view{camera.GetViewPoint(), Daylight::GetLight()};
    view.seconds = static_cast<float>(Time::Now());
    view.freshPaint = FindFreshPaint();
    TakeLightOf(camera.layers, view.light);
    FrameList& frame = collector.Collect(camera, canWait);
    // Copied and not moved, since a snapshot may draw the same boards before Draw forgets them.
    frame.boards = boards;
    SortFromBehind(frame.boards, view.eye);
    renderer.DrawWorld(frame, view, Picture::settings, target);
}

void Studio::DrawWorld(ivec2 size)
{
    const PictureSettings& settings = Picture::settings;
    const Camera* const camera = Camera::GetActive();
    const float share = camera ? CameraCrop::GetShare(*camera, widthToHeight) : 1;
    // For 1920 by 1080, a share of 0.5 and a scale of 0.5 give 960 by 270.
    const ivec2 worldSize = max(ivec2(round(vec2(size.x, size.y * share) * settings.scale)), ivec2(1));
    if (world && world->GetSamples() != settings.samples)
        world = nullptr;
    Renew(world, worldSize, settings.samples);

    if (camera)
    {
        const bool isSceneNew = std::exchange(watch.isSceneNew, false);
        DrawWorld(*camera, *world, isSceneNew || !Picture::isLive);
        // Taken before the images of other cameras go through the same renderer.
        costs = renderer.Costs();
        if (isSceneNew)
            renderer.MakeRoom();
    }
    else
    {
        // Without a camera the picture turns black instead of keeping the last world.
        world->Begin(vec4(0, 0, 0, 1));
        world->Finish();
    }

    if (worldSize == size)
        full = nullptr;
    else
    {
        Renew(full, size);
        world->GetPicture().CopyTo(*full, share);
    }
}

// Keeps the address of the screen, which must live until the next Draw. A board has to be shown
// again for each picture.
void Picture::ShowBoard(const ScreenPainter& screen, const mat4& place) { boards.push_back({&screen, place}); }

void Picture::Draw(ivec2 size)
{
    size = max(size, ivec2(1));  // a window may be shrunk to nothing
    OpenStudio();
    widthToHeight = float(size.x) / size.y;
    studio->DrawWorld(size);  // first, for it notes what has moved since it was last drawn
    studio->DrawImages();
    studio->hasTimeForPortrait = true;
    boards.clear();
}

void Picture::Blur()
{
    // Halved four times and enlarged again: soft, and cheap.
    constexpr int Halvings = 4;
    auto& halves = studio->halves;
    halves.resize(Halvings);
    const DrawTexture* last = &studio->GetPicture();
    for (auto& half : halves)
    {
        // A picture of 1920 by 1080 goes down to 120 by 67.
        Renew(half, max(last->GetSize() / 2, ivec2(1)));
        last->CopyTo(*half);
        last = half.get();
    }
    // Back up step by step, each copy overwriting the next larger one and at last the picture
    // itself. What is painted after that stays sharp.
    for (int i = Halvings - 2; i >= 0; --i)
        halves[i + 1]->CopyTo(*halves[i]);
    halves[0]->CopyTo(studio->GetPicture());
}

void Picture::Paint(const ScreenPainter& screen) { studio->renderer.DrawScreen(screen, studio->GetPicture()); }

void Picture::ShowInWindow(ivec2 windowSize) { studio->GetPicture().CopyToWindow(windowSize); }

std::vector<std::uint8_t> Picture::Read() { return studio->GetPicture().Read(); }

bool Picture::Save(const std::string& file) { return SavePicture(file, studio->GetPicture().GetSize(), Read()); }

float Picture::GetWidthToHeight() { return widthToHeight; }

const FrameCosts& Picture::GetCosts() { return studio->costs; }

std::vector<std::uint8_t> Picture::TakeSnapshot(ivec2 size)
{
    const Camera* const camera = Camera::GetActive();
    if (!camera || !GameWindow::IsOpen())
        return {};
    OpenStudio();
    // A target of its own, so that the picture of the game is not touched.
    const SmoothTarget target(size, ImageSamples);
    studio->DrawWorld(*camera, target, /*canWait*/ !isLive);
    return target.GetPicture().Read();
}

bool Picture::HasPortrait(const std::string& name)
{
    return Looks::People().Find(name) || Looks::Models().GetProduct(name).valid();
}

unsigned Picture::GetPortrait(const std::string& name)
{
    if (!studio || !HasPortrait(name))
        return 0;
    const PersonLook* const look = Looks::People().Find(name);
    const auto isMade = [&] { return look ? Looks::Clothes().Order(*look) : Looks::Models().Order(name); };
    // Enters an empty portrait when first asked; a finished one is kept until Close.
    std::unique_ptr<DrawTexture>& portrait = studio->portraits[name];
    // While live, at most one portrait is made a frame, and not before Order agrees. Otherwise it
    // is made on the spot.
    if (!portrait && (!isLive || (studio->hasTimeForPortrait && isMade())))
    {
        portrait = look ? studio->TakePortrait(*look) : studio->TakePortrait(Looks::Models().Make(name));
        studio->hasTimeForPortrait = false;
    }
    return portrait ? portrait->GetTexture() : 0;
}

unsigned Picture::GetImage(const Camera& camera)
{
    if (!studio || !studio->images.contains(&camera))
        return 0;
    return studio->images.at(&camera).target->GetPicture().GetTexture();
}

GlyphAtlas& Picture::GetGlyphs()
{
    constexpr const char* textFont = "/usr/share/fonts/truetype/quicksand/Quicksand-Bold.ttf";
    constexpr const char* pictureFont = "/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf";
    static GlyphAtlas& glyphs = *new GlyphAtlas(textFont, pictureFont);  // outlives the last painter
    return glyphs;
}

void Picture::Close()
{
    studio = nullptr;
    // The atlas outlives the studio, but its texture belongs to the OpenGL context, so a later
    // studio must not find the old name.
    GetGlyphs().ForgetTexture();
}
