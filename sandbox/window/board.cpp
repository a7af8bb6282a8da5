#include "sandbox/window/board.h"

#include <algorithm>

#include "base/text.h"
#include "engine/assets/grown_place.h"
#include "engine/input/pointer_handlers.h"
#include "engine/scene/game_object.h"
#include "engine/ui/hit_test.h"
#include "engine/ui/image.h"
#include "engine/ui/selectable.h"
#include "engine/ui/text.h"

namespace qs::sandbox {
namespace {

constexpr float kShrink = 0.85f;
constexpr float kSmallestName = 3;
constexpr float kLineLength = 26;  // in letter heights
constexpr float kBarLength = 14;
constexpr std::size_t kMostLines = 6;
constexpr Vector2 kNowhere{-1e6f, 1e6f};

const GameObject* GrownRootOf(const GameObject* part) {
  const GameObject* root = nullptr;
  for (; part; part = part->Parent()) {
    if (part->Get<GrownPlace>()) root = part;
  }
  return root;
}

// Its own name is often no more than "_text".
std::string NameOf(const GameObject& part, const GameObject& root) {
  if (&part == &root || part.Parent() == &root) return part.Name();
  return part.Parent()->Name() + " / " + part.Name();
}

std::string WordsOf(const Text& text) {
  std::u32string words;
  for (const Letter& each : RichText::Read(text.GetText()).Letters) {
    if (each.Code != Letter::kSprite) words += each.Code;
  }
  return ToUtf8(words);
}

std::vector<std::string> Wrapped(const std::string& text, const std::function<bool(const std::string&)>& fits) {
  std::vector<std::string> lines;
  for (const std::string& paragraph : Split(text, '\n')) {
    lines.emplace_back();
    for (const std::string& word : Split(paragraph, ' ')) {
      if (lines.size() > kMostLines) break;
      if (lines.back().empty()) {
        lines.back() = word;
      } else if (fits(lines.back() + ' ' + word)) {
        lines.back() += ' ' + word;
      } else {
        lines.push_back(word);
      }
    }
  }
  if (lines.size() > kMostLines) {
    lines.resize(kMostLines);
    lines.back() += " …";
  }
  return lines;
}

Board::Box::Use UseOf(const GameObject& part) {
  using Use = Board::Box::Use;
  if (const auto* control = part.Get<Selectable>())
    return control->IsInteractable() ? Use::CanBeTapped : Use::IsSwitchedOff;
  return part.Get<IPointerClickHandler>() ? Use::CanBeTapped : Use::Shows;
}

float OpacityOf(const DrawItem& item) {
  return (item.Text.empty() ? item.Mesh.Vertices.front().Tint.A : item.Text.front().Tint.A) / 255.0f;
}

}  // namespace

Board::Board(const std::vector<DrawPass>& passes, Vector2 room, const Measure& widthOf) : _room(room) {
  while (LayOut(passes, widthOf) > room.Y && _sizes.Name * kShrink >= kSmallestName) {
    _sizes = {_sizes.Name * kShrink, _sizes.Text * kShrink, _sizes.Gap * kShrink};
  }
}

const GameObject* Board::PanelOf(const DrawItem& item) {
  const bool hasArt = item.Text.empty() && item.MainTexture->Width() > Texture::White()->Width();
  return hasArt ? nullptr : GrownRootOf(&item.Source->Owner());
}

float Board::LayOut(const std::vector<DrawPass>& passes, const Measure& widthOf) {
  _panels.clear();
  for (const DrawPass& pass : passes) {
    for (const DrawItem& item : pass.Items) {
      const GameObject* root = pass.Target ? nullptr : PanelOf(item);
      if (!root) continue;
      auto panel = std::ranges::find(_panels, root, &Panel::Root);
      if (panel == _panels.end()) panel = _panels.insert(panel, {root, root->Name()});
      panel->Boxes.push_back(MakeBox(item, *root, widthOf));
    }
  }
  float top = 2 * _sizes.Gap;
  for (Panel& each : _panels) top = Arrange(each, top) + 2 * _sizes.Gap;
  return top;
}

Board::Box Board::MakeBox(const DrawItem& item, const GameObject& root, const Measure& widthOf) const {
  const GameObject& part = item.Source->Owner();
  const Vector2 size = item.Corners[2] - item.Corners[0];
  Box box{.Name = NameOf(part, root),
          .Usage = UseOf(part),
          .Opacity = OpacityOf(item),
          .InScene = {item.Corners[0].X, item.Corners[0].Y, size.X, size.Y}};

  const float longest = std::min(kLineLength * _sizes.Text, _room.X - 8 * _sizes.Gap);
  float width = widthOf(box.Name, _sizes.Name);
  if (const auto* text = dynamic_cast<const Text*>(&*item.Source)) {
    box.Lines = Wrapped(WordsOf(*text), [&](const std::string& line) { return widthOf(line, _sizes.Text) <= longest; });
  } else if (const auto* image = dynamic_cast<const Image*>(&*item.Source);
             image && *image->DrawType == Image::Type::Filled) {
    box.Fill = *image->FillAmount;
    width = std::max(width, kBarLength * _sizes.Text);
  }
  for (const std::string& line : box.Lines) width = std::max(width, widthOf(line, _sizes.Text));
  const bool isRoomy = box.Fill || box.Usage != Box::Use::Shows;
  const auto lines = std::max<std::size_t>(box.Lines.size(), isRoomy ? 1 : 0);
  box.Area.Width = std::min(width, longest) + 2 * _sizes.Gap;
  box.Area.Height = _sizes.Name + static_cast<float>(lines) * _sizes.LineHeight() + 1.5f * _sizes.Gap;
  return box;
}

// In reading order, below the panel's name. Tells where the panel ends.
float Board::Arrange(Panel& panel, float top) const {
  const float gap = _sizes.Gap, left = 3 * gap, right = _room.X - 3 * gap;
  Vector2 next{left, top + _sizes.LineHeight() + gap};
  float bottom = next.Y;
  for (Box& each : panel.Boxes) {
    if (next.X > left && next.X + each.Area.Width > right) next = {left, bottom};
    each.Area.X = next.X;
    each.Area.Y = next.Y;
    next.X += each.Area.Width + gap;
    bottom = std::max(bottom, each.Area.YMax() + gap);
  }
  panel.Area = {2 * gap, top, _room.X - 4 * gap, bottom - top};
  return bottom;
}

Vector2 Board::ToScene(const Scene& scene, Vector2 point) const {
  const Vector2 plain{point.X, _room.Y - point.Y};
  for (const Panel& panel : _panels) {
    for (const Box& each : panel.Boxes) {
      if (!each.Area.Contains(point)) continue;
      const Vector2 share{(point.X - each.Area.X) / each.Area.Width, (each.Area.YMax() - point.Y) / each.Area.Height};
      return each.InScene.Min() + each.InScene.Size() * share;
    }
  }
  // A skeleton's part is only where it is painted.
  return GrownRootOf(FindUnderPointer(scene, plain).Object) ? kNowhere : plain;
}

}  // namespace qs::sandbox
