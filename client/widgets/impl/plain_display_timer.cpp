#include "base/format.h"
#include "client/widgets/base_display_timer.h"
#include "engine/scene/fields.h"
#include "engine/ui/text.h"

namespace qs::widgets {
namespace {

// For views that have no template to say how a time is shown.
class PlainDisplayTimer final : public BaseDisplayTimer {
 public:
  Sibling<Text> Label;

  void SetTime(TimeSpan time) override { Label->SetText(Format(R"({0:hh\:mm\:ss})", time)); }
};

const bool kStandsIn = (ComponentType::UseStandIn<BaseDisplayTimer, PlainDisplayTimer>(), true);

}  // namespace
}  // namespace qs::widgets
