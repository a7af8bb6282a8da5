#pragma once

#include "engine/scene/fields.h"
#include "engine/ui/image.h"

namespace qs::widgets {

// An object that shows a backdrop for as long as it exists.
class IOverlay {
 public:
  virtual ~IOverlay() = default;
  virtual void SetImage(Image* image) = 0;
};

class Overlay final : public Component, public IOverlay {
 public:
  void SetImage(Image* image) override;

 private:
  void OnDestroyed() override;

  Handle<Image> _image;
};

// Passes its backdrop image to the first overlay among its descendants.
class OverlayWatcher final : public Component {
 public:
  Ref<qs::Image> Image{"Image"};

 private:
  void OnChildrenChanged() override;
};

}  // namespace qs::widgets
