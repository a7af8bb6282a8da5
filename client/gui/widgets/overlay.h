#pragma once

#include "engine/scene/fields.h"
#include "engine/ui/image.h"

namespace qs::widgets {

// Something that wants a backdrop for as long as it is there.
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

// Hands its backdrop to the first overlay below it.
class OverlayWatcher final : public Component {
 public:
  Ref<qs::Image> Image{"Image"};

 private:
  void OnChildrenChanged() override;
};

}  // namespace qs::widgets
