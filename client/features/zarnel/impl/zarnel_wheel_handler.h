#pragma once

#include "base/container.h"
#include "client/gui/popups/handler.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::zarnel {

class IZarnelWheelModel;

// Resumes a wheel spin that was paid for but not played.
class ZarnelWheelHandler final : public Object, public popups::IHandler {
 public:
  bool TryExecuteAction() override;

 private:
  IZarnelWheelModel& _wheel = Inject<IZarnelWheelModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::zarnel
