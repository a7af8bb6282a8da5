#pragma once

#include <string>

#include "engine/scene/handle.h"

namespace qs {
class Canvas;
class GameObject;
class GraphicRaycaster;
}  // namespace qs

namespace qs::tutorials {

// Draws an object on another sorting layer. If the object has no canvas of its own, it gets one for that time.
class RaisedCanvas {
 public:
  // A canvas that is added here catches touches only if this is requested.
  void Raise(GameObject& object, std::string sortingLayer, bool catchesTouches);
  // Does nothing if the object isn't raised.
  void Restore();

  bool IsRaised() const { return static_cast<bool>(_canvas); }

 private:
  Handle<Canvas> _canvas;
  Handle<GraphicRaycaster> _addedRaycaster;
  bool _isAdded = false;
  bool _formerOverride = false;
  std::string _formerLayer;
};

}  // namespace qs::tutorials
