/*
 * Turns the draw passes of a frame into panels of labelled boxes, and points in the window back
 * into points in the scene. The constructor first lets FindViews group the draw items by view in
 * the order of painting, then scales the sizes, and then runs Arrange and Place on each panel.
 * Arrange works as if the panel were at the origin, and Place shifts the result into the window,
 * so each runs once and in this order. Find and Scroll use the finished rectangles, and Find also
 * needs the painting order kept in _panelsBehind.
 */
#include "sandbox/window/board.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <utility>

#include "base/text.h"
#include "client/gui/views/root_view.h"
#include "client/gui/widgets/base_progress_bar.h"
#include "engine/assets/grown_place.h"
#include "engine/scene/game_object.h"
#include "engine/ui/hit_test.h"
#include "engine/ui/selectable.h"
#include "engine/ui/text.h"

namespace qs::sandbox {
namespace {

constexpr float kUsualSide = 1050;  // the shorter side of a window in which the sizes are as declared
constexpr float kSmallestScale = 0.8f;
constexpr float kLineLength = 44;   // in letter heights
constexpr float kAloneLength = 16;  // longer texts get a row of their own
constexpr float kButtonLength = 5;
constexpr float kBarLength = 14;
// Find pairs this with an area of zero size, so that each point of the window maps to this one
// spot far outside the scene.
constexpr Vector2 kNowhere{-1e6f, -1e6f};

// Climbs to the very top instead of stopping at the first match, so that nested grown places count
// as one view. Returns null if neither the part nor an object above it has a GrownPlace.
const GameObject* GrownRootOf(const GameObject* part) {
  const GameObject* root = nullptr;
  for (; part; part = part->Parent()) {
    if (part->Get<GrownPlace>()) root = part;
  }
  return root;
}

// Adds the parent's name, because the part's own name is often just "_text".
std::string NameOf(const GameObject& part) {
  // The part itself is tested first, because a root may have no parent to look at.
  if (part.Get<GrownPlace>() || part.Parent()->Get<GrownPlace>()) return part.Name();
  return part.Parent()->Name() + " / " + part.Name();
}

// "_okButton" becomes "Ok".
std::string CaptionOf(const GameObject& control) {
  std::string caption = ReplaceAll(ReplaceAll(control.Name(), "_", ""), "Button", "");
  // "_Button" loses everything and "_button" keeps only "button", and neither would tell a reader
  // anything.
  if (caption.empty() || caption == "button") return "OK";
  // The inner cast matters because std::toupper is undefined for negative values, which a plain
  // char can hold.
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

// Fills each line as far as it goes. If eight letters fit, "one two three" becomes "one two" and
// "three". A word that is too long by itself is not split but gets its own line, and an empty
// paragraph still adds a line.
std::vector<std::string> Wrapped(const std::string& text, const std::function<bool(const std::string&)>& fits) {
  std::vector<std::string> lines;
  for (const std::string& paragraph : Split(text, '\n')) {
    lines.emplace_back();
    for (const std::string& word : Split(paragraph, ' ')) {
      if (lines.back().empty()) {
        lines.back() = word;
      } else if (fits(lines.back() + ' ' + word)) {
        lines.back() += ' ' + word;
      } else {
        lines.push_back(word);
      }
    }
  }
  return lines;
}

Board::Box BoxOf(const DrawItem& item) {
  using Use = Board::Box::Use;
  const GameObject& part = item.Source->Owner();
  const Vector2 size = item.Corners[2] - item.Corners[0];
  Board::Box box{
      .Part = &part, .Name = NameOf(part), .InScene = {item.Corners[0].X, item.Corners[0].Y, size.X, size.Y}};
  // The first vertex or letter stands for the whole item, so an item without text must have at
  // least one vertex.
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
  // Only the last box is considered, so a label must be painted right after its button and be its
  // direct child. Its words replace the caption made from the button's name. A second label
  // replaces the first, because the button is still the last box.
  Board::Box* before = panel.Boxes.empty() ? nullptr : &panel.Boxes.back();
  const bool isLabel = before && before->Usage != Board::Box::Use::Shows && box.Usage == Board::Box::Use::Shows &&
                       box.Part->Parent() == before->Part && !box.Words.empty();
  if (isLabel) {
    before->Words = std::move(box.Words);
  } else {
    panel.Boxes.push_back(std::move(box));
  }
}

// Measured from the top left.
Rectangle AreaOf(const GameObject& object, Vector2 room) {
  const auto corners = object.Rect().WorldCorners();
  const Vector2 size = corners[2].Flat() - corners[0].Flat();
  // Flips the vertical axis: in a room 1,000 high, an object from 100 to 300 above the bottom gets
  // Y = 700 and a height of 200.
  return {corners[0].X, room.Y - corners[2].Y, size.X, size.Y};
}

// Adds the progress bars here, because they produce no draw items in a skeleton.
Board::Panel NewPanel(const GameObject& root, Vector2 room) {
  Board::Panel panel{&root, root.Name()};
  if (const GameObject* holder = root.Parent()) {
    // A root without a parent skips this and keeps CoversScreen true, so Place centres it in the
    // window.
    panel.CoversScreen = !holder->GetInParents<views::IRootView>();
    panel.Around = AreaOf(*holder, room);
  }
  for (const auto* bar : root.GetAllInChildren<widgets::BaseProgressBar>()) {
    panel.Boxes.push_back({.Part = &bar->Owner(), .Name = NameOf(bar->Owner()), .Fill = bar->Progress()});
  }
  return panel;
}

// Whether the box begins a new row, because a person would not read the two as one line.
bool IsApart(const Board::Box& box, const Board::Box& before, float alone) {
  const bool isText = box.Usage == Board::Box::Use::Shows, wasText = before.Usage == Board::Box::Use::Shows;
  // Text and buttons never share a row, while buttons may sit side by side. At scale 1 the limit
  // is 16 * 24 = 384 pixels, so texts 200 and 380 wide may share a row, but one of 390 stands
  // alone.
  return isText != wasText || (isText && std::max(box.Area.Width, before.Area.Width) > alone);
}

}  // namespace

// The most opaque box decides. Progress bars keep the default of 1, so a panel with a bar never
// counts as faded.
float Board::Panel::Opacity() const {
  float opacity = 0;
  for (const Box& each : Boxes) opacity = std::max(opacity, each.Opacity);
  return opacity;
}

Vector2 Board::Spot::ToScene(Vector2 point) const {
  // For a window area at (100, 50) of 200 by 40, the point (150, 60) gives the shares 50 / 200 =
  // 0.25 from the left and (90 - 60) / 40 = 0.75 from the bottom.
  const Vector2 share{(point.X - InWindow.X) / InWindow.Width, (InWindow.YMax() - point.Y) / InWindow.Height};
  return InScene.Min() + InScene.Size() * share;
}

Board::Board(const std::vector<DrawPass>& passes, Vector2 room, const Measure& widthOf, const Board* before)
    : _room(room) {
  FindViews(passes);
  // A shorter side of 2,100 doubles the sizes. One of 600 would give 0.57 and is raised to 0.8.
  const float scale = std::max(std::min(room.X, room.Y) / kUsualSide, kSmallestScale);
  _sizes = {_sizes.Name * scale, _sizes.Text * scale, _sizes.Gap * scale};
  for (Panel& panel : _panels) {
    Arrange(panel, widthOf);
    Place(panel, before ? before->ScrolledBy(panel.Root) : 0);
  }
}

float Board::ScrolledBy(const GameObject* root) const {
  const auto panel = std::ranges::find(_panels, root, &Panel::Root);
  // A view that was not on the earlier board starts at its top.
  return panel == _panels.end() ? 0 : panel->Scrolled;
}

const GameObject* Board::PanelOf(const DrawItem& item) {
  // A texture wider than the plain white one counts as art. Text is exempt from this test.
  const bool hasArt = item.Text.empty() && item.MainTexture->Width() > Texture::White()->Width();
  return hasArt ? nullptr : GrownRootOf(&item.Source->Owner());
}

void Board::FindViews(const std::vector<DrawPass>& passes) {
  for (const DrawPass& pass : passes) {
    if (pass.Target) continue;
    for (const DrawItem& item : pass.Items) {
      if (const GameObject* root = PanelOf(item)) {
        auto panel = std::ranges::find(_panels, root, &Panel::Root);
        // Inserts at the end, because the search found nothing, so the panels stay ordered by
        // their first painted item.
        if (panel == _panels.end()) panel = _panels.insert(panel, NewPanel(*root, _room));
        Add(BoxOf(item), *panel);
      } else if (!_panels.empty()) {
        // Objects painted before the first panel get no entry, which Find reads as zero.
        _panelsBehind[&item.Source->Owner()] = _panels.size();
      }
    }
  }
}

void Board::Size(Box& box, float longest, const Measure& widthOf) const {
  const auto fits = [&](const std::string& line) { return widthOf(line, _sizes.Text) <= longest; };
  if (!box.Words.empty()) box.Lines = Wrapped(box.Words, fits);
  float width = box.Fill ? kBarLength * _sizes.Text : box.Lines.empty() ? widthOf(box.Name, _sizes.Name) : 0;
  for (const std::string& line : box.Lines) width = std::max(width, widthOf(line, _sizes.Text));
  if (box.Usage != Box::Use::Shows) width = std::max(width, kButtonLength * _sizes.Text);
  const float height = box.Lines.empty() ? _sizes.Name : static_cast<float>(box.Lines.size()) * _sizes.LineHeight();
  // Arrange passes a limit that is two gaps short of a row, so a box with its padding still fits
  // into one.
  box.Area = {0, 0, std::min(width, longest) + 2 * _sizes.Gap, height + _sizes.Gap};
}

// Places the boxes in centred rows below the panel's name, as if the panel began at the window's top left.
void Board::Arrange(Panel& panel, const Measure& widthOf) const {
  const float gap = _sizes.Gap;
  // Of the six gaps, four are the panel's own padding, added to its width below, and two keep a
  // full row's panel off the window's edges.
  const float longest = std::min(kLineLength * _sizes.Text, _room.X - 6 * gap);
  float widest = widthOf(panel.Name, _sizes.Name), top = _sizes.Name + 2 * gap;
  struct Row {
    std::vector<Box*> Boxes;
    float Width = 0;
  };
  std::vector<Row> rows;
  // The rows keep pointers into panel.Boxes, so no box may be added or removed until the layout is
  // done.
  for (Box& each : panel.Boxes) {
    Size(each, longest - 2 * gap, widthOf);
    const bool isNew = rows.empty() || rows.back().Width + gap + each.Area.Width > longest ||
                       IsApart(each, *rows.back().Boxes.back(), kAloneLength * _sizes.Text);
    if (isNew) rows.emplace_back();
    rows.back().Width += each.Area.Width + (isNew ? 0 : gap);
    rows.back().Boxes.push_back(&each);
    widest = std::max(widest, rows.back().Width);
  }
  for (const Row& row : rows) {
    float left = 2 * gap + (widest - row.Width) / 2, bottom = top;
    for (Box* each : row.Boxes) {
      each->Area.X = left;
      each->Area.Y = top;
      left += each->Area.Width + gap;
      bottom = std::max(bottom, each->Area.YMax());
    }
    top = bottom + gap;
  }
  panel.Area.Width = widest + 4 * gap;
  panel.Height = top + gap;
}

// Moves the panel to the middle of the view's place, and all of it into the window.
void Board::Place(Panel& panel, float scrolled) const {
  const float gap = _sizes.Gap;
  panel.Area.Height = std::min(panel.Height, _room.Y - 4 * gap);
  const Vector2 center = panel.CoversScreen ? _room / 2 : panel.Around.Center();
  const Vector2 most = _room - panel.Area.Size();
  // If the panel is wider than the window, most.X is negative. The inner max keeps the range of
  // std::clamp valid and pins the panel to the left edge.
  panel.Area.X = std::round(std::clamp(center.X - panel.Area.Width / 2, 0.0f, std::max(most.X, 0.0f)));
  panel.Area.Y = std::round(std::clamp(center.Y - panel.Area.Height / 2, 0.0f, std::max(most.Y, 0.0f)));
  // The old offset is limited again, because the panel or the window may have changed size since
  // the last frame.
  panel.Scrolled = std::clamp(scrolled, 0.0f, panel.Height - panel.Area.Height);
  for (Box& each : panel.Boxes) {
    each.Area.X += panel.Area.X;
    each.Area.Y += panel.Area.Y - panel.Scrolled;
  }
}

Board::Spot Board::Find(const Scene& scene, Vector2 point) const {
  const Spot plain{{0, 0, _room.X, _room.Y}, {0, 0, _room.X, _room.Y}};
  const Spot nothing{plain.InWindow, {kNowhere.X, kNowhere.Y, 0, 0}};
  const GameObject* hit = FindUnderPointer(scene, plain.ToScene(point)).Object;
  const auto covers = _panelsBehind.find(hit);
  // Panels painted before the hit object lie behind it and must not catch the touch. If two of
  // three panels came first, the loop tests only index 2. A hit without an entry leaves all panels
  // to be tested.
  const std::size_t behind = covers == _panelsBehind.end() ? 0 : covers->second;
  for (std::size_t i = _panels.size(); i-- > behind;) {
    const Panel& panel = _panels[i];
    for (const Box& each : panel.Boxes) {
      // The panel's area is tested too, because scrolled boxes can extend beyond it. Progress bars
      // take no touches.
      if (!each.Fill && panel.Area.Contains(point) && each.Area.Contains(point)) return {each.Area, each.InScene};
    }
    if (panel.CoversScreen || panel.Area.Contains(point)) return nothing;
  }
  // A skeleton's part can be hit only through its box, not at its position in the scene.
  return GrownRootOf(hit) ? nothing : plain;
}

bool Board::Scroll(Vector2 point, float by) {
  if (_panels.empty() || !_panels.back().Area.Contains(point)) return false;
  Panel& panel = _panels.back();
  // With a height of 900, an area of 600 and an offset of 250, scrolling by 100 stops at 300, and
  // the boxes move up by 50.
  const float before =
      std::exchange(panel.Scrolled, std::clamp(panel.Scrolled + by, 0.0f, panel.Height - panel.Area.Height));
  for (Box& each : panel.Boxes) each.Area.Y += before - panel.Scrolled;
  // True even when the panel is already at its end and nothing has moved.
  return panel.Height > panel.Area.Height;
}

}  // namespace qs::sandbox
