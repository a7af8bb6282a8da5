#include "engine/input/screen.h"
#include "engine/platform.h"
#include "engine/scene/fields.h"

namespace qs::widgets {

struct RectTransformInsetData {
  Ref<RectTransform> Target{"_rectTransforms", Presence::Optional};
  Setting<float> LeftInset{"_leftInset"};
  Setting<float> RightInset{"_rightInset"};
  Setting<float> UpInset{"_upInset"};
  Setting<float> DownInset{"_downInset"};
  Setting<bool> IsVisibleOnIPhoneXOnly{"IsVisibleOnIPhoneXOnly"};
};

// Used in templates to keep content clear of the notch: insets the edges on screens wider than 16:9. It can also hide
// objects that are meant only for such screens.
class iPhoneXInset final : public Component {
 public:
  RecordList<RectTransformInsetData> Insets{"_rectTransformInsetData"};
  Setting<int> Orientation{"_orientation"};  // unused, but templates set it

 private:
  void OnCreated() override {
    const Vector2 screen = Platform::Get<IScreen>().Size();
    const bool isWide = screen.X / screen.Y > 1.7777778f;
    for (const auto& each : Insets) {
      if (!each->Target) continue;
      if (isWide) {
        Inset(*each->Target, *each);
      } else if (each->IsVisibleOnIPhoneXOnly) {
        each->Target->Owner().SetActive(false);
      }
    }
  }

  static void Inset(RectTransform& rect, const RectTransformInsetData& by) {
    rect.SetOffsetMin(rect.OffsetMin() + Vector2{by.LeftInset, by.DownInset});
    rect.SetOffsetMax(rect.OffsetMax() - Vector2{by.RightInset, by.UpInset});
  }
};

}  // namespace qs::widgets

template class qs::KnownComponent<qs::widgets::iPhoneXInset>;
