/*
 * Turns a scene into draw passes, one for each camera in drawing order and a last one for the
 * screen overlay. For each pass a PassCollector walks the hierarchy in its constructor, handing
 * down inherited state by value, and Take moves out the sorted items. Graphics need a canvas
 * belonging to the pass, renderers need a camera. Both end in Finish, which settles textures, clip
 * and tint, converts vertices to pixels and files the item under its sort key.
 */
#include "engine/graphics/draw_list.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "engine/engine.h"
#include "engine/graphics/affine.h"
#include "engine/graphics/cameras.h"
#include "engine/graphics/canvas_parts.h"
#include "engine/graphics/graphic.h"
#include "engine/graphics/renderer.h"
#include "engine/graphics/sorting_group.h"
#include "engine/input/screen.h"
#include "engine/platform.h"
#include "engine/scene/scene.h"

namespace qs {

template class KnownComponent<SortingGroup>;

namespace {

// The sort key of an item among its neighbours. Compared in the order of the members.
struct Place {
  int Layer;
  int Order;
  // The negated distance, so that farther items draw first: -10 sorts before -2.
  float Nearness;
  // Counts up during the walk and thereby settles ties in hierarchy order.
  int Sequence;

  auto operator<=>(const Place&) const = default;
};

// The state inherited from an object's ancestors.
struct Above {
  std::vector<Place> Groups;  // outermost first; Groups applies to renderers, the other members to graphics
  std::optional<Place> Canvas;
  // Once false it stays so for all descendants, even below a nested canvas that overrides the
  // sorting.
  bool IsSeen = true;  // by this pass
  float Opacity = 1;
  std::optional<Rectangle> Clip;
};

// The upright box around the corners; for a rotated rectangle it is larger than the rectangle
// itself.
Rectangle BoxOf(const std::array<Vector2, 4>& corners) {
  Vector2 low = corners[0], high = low;
  for (const Vector2& each : corners) {
    low = {std::min(low.X, each.X), std::min(low.Y, each.Y)};
    high = {std::max(high.X, each.X), std::max(high.Y, each.Y)};
  }
  return {low.X, low.Y, high.X - low.X, high.Y - low.Y};
}

Rectangle Common(const Rectangle& a, const Rectangle& b) {
  const Vector2 low{std::max(a.X, b.X), std::max(a.Y, b.Y)};
  const Vector2 high{std::min(a.XMax(), b.XMax()), std::min(a.YMax(), b.YMax())};
  // Without overlap the size becomes 0 instead of negative: 0 to 10 and 20 to 30 give a width of
  // max(0, 10 - 20) = 0, so the clip stays empty.
  return {low.X, low.Y, std::max(0.0f, high.X - low.X), std::max(0.0f, high.Y - low.Y)};
}

void Tint(Color32& color, const Color& by) {
  const auto channel = [](std::uint8_t value, float factor) {
    // Factors are limited to 0 to 1, so a tint can darken but not brighten: 200 by 0.5 gives 100.
    return static_cast<std::uint8_t>(std::lrint(value * Clamp01(factor)));
  };
  color = {channel(color.R, by.R), channel(color.G, by.G), channel(color.B, by.B), channel(color.A, by.A)};
}

// Returns the object's T if it is live. Sets `hidesAll` if the object has a T that is disabled.
template <class T>
T* LiveOf(const GameObject& object, bool* hidesAll = nullptr) {
  T* found = object.Get<T>();
  if (!found) return nullptr;
  // T may be an interface such as ICanvas, which does not derive from Component, so the cast goes
  // across to the object's other base.
  const bool isLive = dynamic_cast<Component*>(found)->IsLive();
  if (hidesAll) *hidesAll = !isLive;
  return isLive ? found : nullptr;
}

// Collects what one camera sees, or the screen overlay.
class PassCollector {
 public:
  PassCollector(Scene& scene, Camera* camera) : _layers(Engine::Current().Get<SortingLayers>()), _camera(camera) {
    for (const auto& root : scene.Roots()) Visit(*root, {});
  }

  // Call this once, as it empties the items in the map.
  std::vector<DrawItem> Take() {
    std::vector<DrawItem> items;
    for (auto& [places, item] : _found) items.push_back(std::move(item));
    return items;
  }

 private:
  // Canvas, opacity and group are updated before the object's own components are added and so
  // apply to them too. The copy of `above` keeps these changes from reaching siblings.
  void Visit(const GameObject& object, Above above) {
    if (!object.IsActive()) return;
    EnterCanvas(object, above);
    if (const auto* group = LiveOf<ICanvasGroup>(object)) {
      // Alphas multiply down the hierarchy: 0.5 inside 0.5 gives 0.25, or 0.5 if the inner group
      // ignores its parents.
      above.Opacity = (group->IgnoresParentGroups() ? 1 : above.Opacity) * group->Alpha();
    }
    if (const auto* group = LiveOf<SortingGroup>(object)) above.Groups.push_back(PlaceOf(group->GetSorting(), object));

    const IMask* mask = LiveOf<IMask>(object);
    // The layer decides about this object's components only; its children are visited in any case.
    if (!_camera || _camera->Shows(object.Layer())) {
      for (const auto& component : object.Components()) {
        if (component->IsLive()) Add(*component, above, mask);
      }
    }
    // Set after the own components were added, so a mask clips its descendants but not its own
    // graphic. Nested masks narrow the clip further.
    if (mask) {
      const Rectangle own = BoxOf(CornersOf(object));
      above.Clip = above.Clip ? Common(*above.Clip, own) : own;
    }
    for (const auto& child : object.Children()) Visit(*child, above);
  }

  void EnterCanvas(const GameObject& object, Above& above) {
    bool hidesAll = false;
    const auto* canvas = LiveOf<ICanvas>(object, &hidesAll);
    if (hidesAll) above.IsSeen = false;
    if (!canvas) return;
    // A nested canvas without its own sorting keeps the outer place, so its graphics stay in line
    // with those around it.
    if (above.Canvas && !canvas->OverridesSorting()) return;
    // The outermost canvas picks the pass. In the overlay pass _camera is null and matches a
    // canvas without a camera.
    if (!above.Canvas && canvas->WorldCamera() != _camera) above.IsSeen = false;
    above.Canvas = PlaceOf(canvas->GetSorting(), object);
  }

  Place PlaceOf(const Sorting& sorting, const GameObject& object) {
    float distance = 0;
    if (_camera) {
      distance = (_camera->Rect().Rotation().Inverse() * (object.Rect().Position() - _camera->Rect().Position())).Z;
    }
    // NaN compares as unordered and would break the sorting of the map, so it counts as distance
    // 0.
    return {_layers.PlaceOf(sorting.Layer), sorting.Order, std::isnan(distance) ? 0 : -distance, ++_sequence};
  }

  // A component that throws while drawing is skipped, so that the rest is still drawn.
  void Add(Component& component, const Above& above, const IMask* mask) {
    try {
      if (auto* graphic = dynamic_cast<Graphic*>(&component)) {
        if (!mask || mask->ShowsOwnGraphic()) Add(*graphic, above);
      } else if (auto* renderer = dynamic_cast<Renderer*>(&component)) {
        Add(*renderer, above);
      }
    } catch (...) {
      Engine::Current().Failed()(std::current_exception());
    }
  }

  void Add(Graphic& graphic, const Above& above) {
    if (!above.Canvas || !above.IsSeen || above.Opacity <= 0) return;
    DrawItem item;
    item.Source = &graphic;
    item.Mesh = graphic.GetMesh();
    graphic.Describe(item);
    // Tested after Describe, which may still have filled in the item.
    if (item.Mesh.Vertices.empty() && item.Text.empty()) return;

    const Affine toWorld = Affine::ToWorld(graphic.Rect());
    for (Vertex& each : item.Mesh.Vertices) {
      // World space for now; Finish converts to pixels, as it does for the meshes of renderers.
      each.Position = toWorld * each.Position;
      Tint(each.Tint, graphic.StateTint);
    }
    // The on-screen length of a vector from the rectangle's space, measured from the transformed
    // origin.
    const auto lengthOf = [&](Vector3 way) { return (ToPixels(toWorld * way) - ToPixels(toWorld.Origin)).Length(); };
    const float pixelsPerUnit = lengthOf({0, 1});
    for (TextRun& each : item.Text) {
      each.Start = ToPixels(toWorld * Vector3(each.Start));
      each.Size *= pixelsPerUnit;
      // Width scale over height scale: a rectangle drawn twice as wide gives 2. Measuring over 100
      // units and rounding to three decimals removes small float errors.
      each.Stretch = std::round(1000 * lengthOf({100, 0}) / lengthOf({0, 100})) / 1000;  // exactly 1 for most
      Tint(each.Tint, graphic.StateTint);
      // Finish applies the opacity to vertices but does not touch text runs, so they get it here.
      Tint(each.Tint, Color().WithAlpha(above.Opacity));
    }
    item.Clip = above.Clip;
    item.DrawnWith = graphic.SharedMaterial();
    item.MainTexture = graphic.MainTexture();
    item.AlphaTexture = graphic.AlphaTexture();
    // All graphics of one canvas share this single key, and the multimap keeps them in the order
    // of the walk.
    Finish(std::move(item), above.Opacity, {*above.Canvas});
  }

  void Add(Renderer& renderer, const Above& above) {
    if (!_camera) return;
    auto places = above.Groups;
    // Keys compare from the outermost group inwards, so the renderers of a sorting group stay
    // together and nothing from outside gets between them.
    places.push_back(PlaceOf(renderer.GetSorting(), renderer.Owner()));
    const auto& materials = renderer.SharedMaterials();
    std::size_t number = 0;
    for (VertexBuffer& mesh : renderer.Draw(*_camera)) {
      // Surplus meshes reuse the last material: three meshes with two materials take 0, 1, 1.
      // Skipped meshes use up a number too. Without materials the index is meaningless, so the
      // next line tests for that first.
      const std::size_t material = std::min(number++, materials.size() - 1);
      if (materials.empty() || !materials[material] || mesh.Vertices.empty()) continue;
      DrawItem item;
      item.Source = &renderer;
      item.Mesh = std::move(mesh);
      item.DrawnWith = materials[material];
      item.Properties = renderer.Properties;
      item.MainTexture = item.Properties.GetTexture(Material::kMainTexture);
      Finish(std::move(item), 1, places);
    }
  }

  // Expects a material in DrawnWith. The main texture comes from the item, else from the material,
  // else it is white; the alpha texture may remain null.
  void Finish(DrawItem item, float opacity, const std::vector<Place>& places) {
    item.Corners = CornersOf(item.Source->Owner());
    if (!item.MainTexture) item.MainTexture = item.DrawnWith->GetTexture(Material::kMainTexture);
    if (!item.MainTexture) item.MainTexture = Texture::White();
    if (!item.AlphaTexture) item.AlphaTexture = item.DrawnWith->GetTexture(Material::kAlphaTexture);

    if (item.DrawnWith->GetInt(Material::kClipsBySecondUvs) && !item.Mesh.Vertices.empty()) {
      const Vector2 size = _camera ? _camera->PixelSize() : Platform::Get<IScreen>().Size();
      // The first vertex speaks for the whole mesh. Its second UVs hold left, right, bottom and
      // top as fractions of the target: (0.25, 0.75, 0, 1) on 800 by 600 gives a clip at (200, 0),
      // 400 wide and 600 high.
      const Vector4 sides = item.Mesh.Vertices[0].Uv1;
      item.Clip =
          Common(item.Clip.value_or(Rectangle(0, 0, size.X, size.Y)),
                 {sides.X * size.X, sides.Z * size.Y, (sides.Y - sides.X) * size.X, (sides.W - sides.Z) * size.Y});
    }

    constexpr std::string_view kTint = "_Color";
    // A color in the renderer's properties replaces the material's; the two are not multiplied.
    const ShaderValues& look = item.Properties.Has(kTint) ? item.Properties : *item.DrawnWith;
    Color tint = look.Has(kTint) ? look.GetColor(kTint) : Color();
    tint.A *= opacity;
    for (Vertex& each : item.Mesh.Vertices) {
      // Depth is lost here, so from now on the order of the items alone decides what covers what.
      each.Position = ToPixels(each.Position);
      Tint(each.Tint, tint);
    }
    _found.emplace(places, std::move(item));
  }

  Vector2 ToPixels(Vector3 world) const { return WorldToScreen(_camera, world); }

  std::array<Vector2, 4> CornersOf(const GameObject& object) const {
    const auto corners = object.Rect().WorldCorners();
    return {ToPixels(corners[0]), ToPixels(corners[1]), ToPixels(corners[2]), ToPixels(corners[3])};
  }

  SortingLayers& _layers;
  Camera* _camera;
  int _sequence = 0;
  std::multimap<std::vector<Place>, DrawItem> _found;
};

}  // namespace

std::vector<DrawPass> ListDrawing(Scene& scene) {
  std::vector<DrawPass> passes;
  for (Camera* camera : Engine::Current().Get<Cameras>().InOrder()) {
    passes.push_back(
        {camera, camera->Target, camera->ClearMode, camera->BackgroundColor, PassCollector(scene, camera).Take()});
  }
  // Comes last and clears nothing, so the overlay lies on top of what the cameras drew.
  passes.push_back({nullptr, nullptr, Camera::Clearing::Nothing, {}, PassCollector(scene, nullptr).Take()});
  return passes;
}

}  // namespace qs
