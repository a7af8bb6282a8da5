#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/graphics/draw_list.h"

namespace qs::sandbox {

// Lays out skeleton views so that a person can read and use them. In the scene, their parts all have the same size,
// many are hidden, and some are off screen. The board gives each view a panel, with a box for each visible part. A
// panel that is higher than the window can be scrolled. Coordinates are in pixels from the top left.
class Board {
 public:
  struct Box {
    enum class Use { Shows, CanBeTapped, IsSwitchedOff };

    const GameObject* Part = nullptr;  // only for comparison: it may be destroyed after the frame
    std::string Name;                  // shown only if there are no words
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
    bool CoversScreen = true;  // false for a part of a screen that has a template
    Rectangle Around;          // the place of the object that holds the view
    std::vector<Box> Boxes;

    Rectangle Area;
    float Height = 0;    // of all boxes; more than the area's if the panel can be scrolled
    float Scrolled = 0;  // how far the boxes are moved up
    float Opacity() const;
  };
  struct Sizes {
    float Name = 15;
    float Text = 24;
    float Gap = 12;

    float LineHeight() const { return Text * 1.25f; }
  };
  // Where an area of the window lies in the scene, whose coordinates are measured from the bottom left.
  struct Spot {
    Rectangle InWindow;
    Rectangle InScene;

    Vector2 ToScene(Vector2 point) const;
  };
  using Measure = std::function<float(const std::string& text, float size)>;

  Board() = default;
  // Panels stay scrolled as they were on the board of the frame before.
  Board(const std::vector<DrawPass>& passes, Vector2 room, const Measure& widthOf, const Board* before = nullptr);

  // The root of the view whose panel shows the item. Null if the item has art or comes from a template.
  static const GameObject* PanelOf(const DrawItem& item);

  const std::vector<Panel>& Panels() const { return _panels; }  // from back to front
  const Sizes& GetSizes() const { return _sizes; }

  // What the player touches at this point. Only the part in front can be touched, and nothing behind a view that covers
  // the screen.
  Spot Find(const Scene& scene, Vector2 point) const;

  // Moves the boxes of the panel in front up by so many pixels, if the point is on it and it can be scrolled.
  bool Scroll(Vector2 point, float by);

 private:
  float ScrolledBy(const GameObject* root) const;
  void FindViews(const std::vector<DrawPass>& passes);
  void Size(Box& box, float longest, const Measure& widthOf) const;
  void Arrange(Panel& panel, const Measure& widthOf) const;
  void Place(Panel& panel, float scrolled) const;

  Vector2 _room;
  Sizes _sizes;
  std::vector<Panel> _panels;
  std::map<const GameObject*, std::size_t> _panelsBehind;  // how many panels an object is painted over
};

}  // namespace qs::sandbox
