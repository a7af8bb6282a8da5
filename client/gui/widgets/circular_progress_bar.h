#pragma once

#include "client/gui/widgets/base_progress_bar.h"
#include "engine/scene/fields.h"
#include "engine/ui/image.h"

namespace qs::widgets {

// A ring. A negative progress is stored unchanged and shown as empty.
class CircularProgressBar final : public BaseProgressBar {
 public:
  Ref<Image> Bar{"_bar"};

  float Progress() const override { return _progress; }
  void SetProgress(float progress) override;

 private:
  float _progress = 0;
};

// A ring with round ends, and an extra effect when it is full.
class CircularProgressBarWithCaps final : public BaseProgressBar {
 public:
  Ref<Image> Bar{"_bar", Presence::Optional};
  Ref<GameObject> CapHead{"_capHead", Presence::Optional};  // moves with the progress
  Ref<GameObject> CapTail{"_capTail", Presence::Optional};
  Ref<GameObject> FullEffect{"_fullEffect", Presence::Optional};

  float Progress() const override { return _progress; }
  void SetProgress(float progress) override;

 private:
  float _progress = 0;
};

}  // namespace qs::widgets
