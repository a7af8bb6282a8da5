#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/graphics/draw_list.h"

namespace qs::sandbox {

// Lays out skeleton views so that a person can read them. In the scene, their parts all have the same size, many are
// hidden, and some are off screen. The board stacks the views as panels and gives each visible part a box that fits its
// text. Coordinates are in pixels from the top left.
class Board {
 public:
  struct Box {
    enum class Use { Shows, CanBeTapped, IsSwitchedOff };

    const GameObject* Part = nullptr;  // only for comparison: it may be destroyed after the frame
    std::string Name;
    std::string Words;
    Use Usage = Use::Shows;
    float Opacity = 1;
    float Brightness = 1;       // a button darkens while it is pressed
    std::optional<float> Fill;  // set for a progress bar
    Rectangle InScene;          // measured from the bottom left

    Rectangle Area;
    std::vector<std::string> Lines;
  };
  struct Panel {
    const GameObject* Root = nullptr;  // only for comparison
    std::string Name;
    Rectangle Area;
    std::vector<Box> Boxes;
  };
  // These sizes shrink together until the panels fit.
  struct Sizes {
    float Name = 13;
    float Text = 24;
    float Gap = 10;

    float LineHeight() const { return Text * 1.25f; }
  };
  using Measure = std::function<float(const std::string& text, float size)>;

  Board() = default;
  Board(const std::vector<DrawPass>& passes, Vector2 room, const Measure& widthOf);

  // The root of the view whose panel shows the item. Null if the item has art or comes from a template.
  static const GameObject* PanelOf(const DrawItem& item);

  const std::vector<Panel>& Panels() const { return _panels; }
  const Sizes& GetSizes() const { return _sizes; }

  // Converts a point in the window to the matching point of the scene, measured from the bottom left.
  Vector2 ToScene(const Scene& scene, Vector2 point) const;

 private:
  // Returns the height used.
  float LayOut(const std::vector<Panel>& views, const Measure& widthOf);
  void Size(Box& box, const Measure& widthOf) const;
  float Arrange(Panel& panel, float top) const;

  Vector2 _room;
  Sizes _sizes;
  std::vector<Panel> _panels;
};

}  // namespace qs::sandbox
