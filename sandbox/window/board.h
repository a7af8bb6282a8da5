#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/graphics/draw_list.h"

namespace qs::sandbox {

// Makes skeletons readable. In the scene their parts are all of one size, many are never seen, and some lie beyond the
// screen's edge. Here each view is a panel below the one before it, and each part that is seen a box as large as its
// words. Lengths are pixels, counted from the top left.
class Board {
 public:
  struct Box {
    enum class Use { Shows, CanBeTapped, IsSwitchedOff };

    const GameObject* Part = nullptr;  // only compared, once the frame is over
    std::string Name;
    std::string Words;
    Use Usage = Use::Shows;
    float Opacity = 1;
    float Brightness = 1;       // a button darkens while it is pressed
    std::optional<float> Fill;  // of a bar
    Rectangle InScene;          // counted from the bottom left

    Rectangle Area;
    std::vector<std::string> Lines;
  };
  struct Panel {
    const GameObject* Root = nullptr;  // only compared
    std::string Name;
    Rectangle Area;
    std::vector<Box> Boxes;
  };
  // All shrinks together where the room does not suffice.
  struct Sizes {
    float Name = 13;
    float Text = 24;
    float Gap = 10;

    float LineHeight() const { return Text * 1.25f; }
  };
  using Measure = std::function<float(const std::string& text, float size)>;

  Board() = default;
  Board(const std::vector<DrawPass>& passes, Vector2 room, const Measure& widthOf);

  // The view on whose panel the item stands; none for an item that has art, or a template.
  static const GameObject* PanelOf(const DrawItem& item);

  const std::vector<Panel>& Panels() const { return _panels; }
  const Sizes& GetSizes() const { return _sizes; }

  // The point of the screen, from its bottom left, that the player means when he points into the window.
  Vector2 ToScene(const Scene& scene, Vector2 point) const;

 private:
  // Tells the height that it took.
  float LayOut(const std::vector<Panel>& views, const Measure& widthOf);
  void Size(Box& box, const Measure& widthOf) const;
  float Arrange(Panel& panel, float top) const;

  Vector2 _room;
  Sizes _sizes;
  std::vector<Panel> _panels;
};

}  // namespace qs::sandbox
