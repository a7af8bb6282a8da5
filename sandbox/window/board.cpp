#include "sandbox/window/board.h"

#include <algorithm>
#include <cctype>

#include "base/text.h"
#include "client/gui/widgets/base_progress_bar.h"
#include "engine/assets/grown_place.h"
#include "engine/scene/game_object.h"
#include "engine/ui/hit_test.h"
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

// Adds the parent's name, because the part's own name is often just "_text".
std::string NameOf(const GameObject& part) {
  if (part.Get<GrownPlace>() || part.Parent()->Get<GrownPlace>()) return part.Name();
  return part.Parent()->Name() + " / " + part.Name();
}

// "_okButton" becomes "Ok".
std::string CaptionOf(const GameObject& control) {
  std::string caption = ReplaceAll(ReplaceAll(control.Name(), "_", ""), "Button", "");
  if (caption.empty() || caption == "button") return "OK";
  caption[0] = static_cast<char>(std::toupper(static_cast<unsigned char>(caption[0])));
  return caption;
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

Board::Box BoxOf(const DrawItem& item) {
  using Use = Board::Box::Use;
  const GameObject& part = item.Source->Owner();
  const Vector2 size = item.Corners[2] - item.Corners[0];
  Board::Box box{
      .Part = &part, .Name = NameOf(part), .InScene = {item.Corners[0].X, item.Corners[0].Y, size.X, size.Y}};
  box.Opacity = (item.Text.empty() ? item.Mesh.Vertices.front().Tint.A : item.Text.front().Tint.A) / 255.0f;
  if (const auto* text = dynamic_cast<const Text*>(&*item.Source)) {
    box.Words = WordsOf(*text);
  } else if (const auto* control = part.Get<Selectable>()) {
    box.Usage = control->IsInteractable() ? Use::CanBeTapped : Use::IsSwitchedOff;
    box.Words = CaptionOf(part);
    if (const auto* face = part.Get<Graphic>()) box.Brightness = face->StateTint.R;
  }
  return box;
}

// A button's label goes into the button's box instead of getting its own.
void Add(Board::Box box, Board::Panel& panel) {
  Board::Box* before = panel.Boxes.empty() ? nullptr : &panel.Boxes.back();
  const bool isLabel = before && before->Usage != Board::Box::Use::Shows && box.Usage == Board::Box::Use::Shows &&
                       box.Part->Parent() == before->Part && !box.Words.empty();
  if (isLabel) {
    before->Words = std::move(box.Words);
  } else {
    panel.Boxes.push_back(std::move(box));
  }
}

// Adds the progress bars here, because they produce no draw items in a skeleton.
Board::Panel NewPanel(const GameObject& root) {
  Board::Panel panel{&root, root.Name()};
  for (const auto* bar : root.GetAllInChildren<widgets::BaseProgressBar>()) {
    panel.Boxes.push_back({.Part = &bar->Owner(), .Name = NameOf(bar->Owner()), .Fill = bar->Progress()});
  }
  return panel;
}

std::vector<Board::Panel> ViewsIn(const std::vector<DrawPass>& passes) {
  std::vector<Board::Panel> views;
  for (const DrawPass& pass : passes) {
    for (const DrawItem& item : pass.Items) {
      const GameObject* root = pass.Target ? nullptr : Board::PanelOf(item);
      if (!root) continue;
      auto panel = std::ranges::find(views, root, &Board::Panel::Root);
      if (panel == views.end()) panel = views.insert(panel, NewPanel(*root));
      Add(BoxOf(item), *panel);
    }
  }
  return views;
}

}  // namespace

Board::Board(const std::vector<DrawPass>& passes, Vector2 room, const Measure& widthOf) : _room(room) {
  const std::vector<Panel> views = ViewsIn(passes);
  while (LayOut(views, widthOf) > room.Y && _sizes.Name * kShrink >= kSmallestName) {
    _sizes = {_sizes.Name * kShrink, _sizes.Text * kShrink, _sizes.Gap * kShrink};
  }
}

const GameObject* Board::PanelOf(const DrawItem& item) {
  const bool hasArt = item.Text.empty() && item.MainTexture->Width() > Texture::White()->Width();
  return hasArt ? nullptr : GrownRootOf(&item.Source->Owner());
}

float Board::LayOut(const std::vector<Panel>& views, const Measure& widthOf) {
  _panels = views;
  float top = 2 * _sizes.Gap;
  for (Panel& panel : _panels) {
    for (Box& each : panel.Boxes) Size(each, widthOf);
    top = Arrange(panel, top) + 2 * _sizes.Gap;
  }
  return top;
}

void Board::Size(Box& box, const Measure& widthOf) const {
  const float longest = std::min(kLineLength * _sizes.Text, _room.X - 8 * _sizes.Gap);
  float width = std::max(widthOf(box.Name, _sizes.Name), box.Fill ? kBarLength * _sizes.Text : 0);
  if (!box.Words.empty()) {
    box.Lines = Wrapped(box.Words, [&](const std::string& line) { return widthOf(line, _sizes.Text) <= longest; });
  }
  for (const std::string& line : box.Lines) width = std::max(width, widthOf(line, _sizes.Text));
  const auto lines = static_cast<float>(box.Fill ? 1 : box.Lines.size());
  box.Area.Width = std::min(width, longest) + 2 * _sizes.Gap;
  box.Area.Height = _sizes.Name + lines * _sizes.LineHeight() + 1.5f * _sizes.Gap;
}

// Places the boxes in rows below the panel's name. Returns the panel's bottom edge.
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
      if (each.Fill || !each.Area.Contains(point)) continue;
      const Vector2 share{(point.X - each.Area.X) / each.Area.Width, (each.Area.YMax() - point.Y) / each.Area.Height};
      return each.InScene.Min() + each.InScene.Size() * share;
    }
  }
  // A skeleton's part can be hit only through its box, not at its position in the scene.
  return GrownRootOf(FindUnderPointer(scene, plain).Object) ? kNowhere : plain;
}

}  // namespace qs::sandbox
