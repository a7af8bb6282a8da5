#include <gmock/gmock.h>

#include <algorithm>

#include "client/core/utils/engine/virtual_engine.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_manager.h"
#include "engine/scene/scene.h"
#include "engine/testing/allocated_bytes.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/device/scripted_files.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/net/scripted_push_server.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using views::CataloguedView;
using views::ViewDefinitions;

class OpeningsJourney : public Journey {
 protected:
  void OpenAndClose(const CataloguedView& view) {
    auto& views = _stage.Get<views::IQuellstarViewManager>();
    const auto opening = views.OpenViewAsync(view, views::ViewSample::PayloadOf(view, _stage.Container()));
    _stage.WaitUntil([&] { return opening.IsDone(); });
    _stage.Wait(0.5f);  // until its pictures are loaded
    if (auto* open = _stage.Get<views::IViewManager>().GetView(*view)) views.CloseView(*open);
    _stage.WaitUntil([&] { return !views.IsViewOpen(*view); });
    _stage.Step(5);
  }
};

// A subscription, a timer or a promise that outlives its screen would keep the screen's objects.
TEST_F(OpeningsJourney, LeaveAsMuchAfterFiftyAsAfterTwo) {
  _stage.Config["debugConsoleEnabled"] = "false";  // it keeps the last messages, which differ in length
  StartToLobby();
  WaitForWords("Support");          // this button comes half a minute after the others
  utils::EngineHelper::Instance();  // one for all, which is created at the first need
  for (const CataloguedView* view :
       {&ViewDefinitions::ProfileView, &ViewDefinitions::ShopView, &ViewDefinitions::UncollectedOrbsView,
        &ViewDefinitions::DailySupremeSpinPopup, &ViewDefinitions::HoldAndSpinBonusView, &ViewDefinitions::LiveOpsHost,
        &ViewDefinitions::TutorialJourneyView}) {
    SCOPED_TRACE((*view)->ViewId);
    std::vector<std::size_t> objects, bytes;
    for (auto* each : {&objects, &bytes}) each->reserve(50);
    for (int opening = 1; opening <= 50; ++opening) {
      OpenAndClose(*view);
      // Clear what the stage has recorded, so that only the client's memory is measured.
      _stage.Backend().TakeSent();
      _stage.PushServer().ForgetTexts();
      _stage.Platform().Log->Clear();
      _stage.Platform().Files->ForgetChanges();
      objects.push_back(_stage.Engine().GetScene().FindAll<Component>(Search::All).size());
      bytes.push_back(AllocatedBytes());
    }
    EXPECT_EQ(objects[49], objects[1]);
    // Compare the least of ten with the most of ten: containers keep what they once needed, and texts differ in length.
    // The smallest thing that each opening left would add up to more than the tolerance.
    constexpr std::size_t kTolerance = 30 * 16;
    EXPECT_LT(*std::min_element(bytes.end() - 10, bytes.end()),
              *std::max_element(bytes.begin(), bytes.begin() + 10) + kTolerance)
        << testing::PrintToString(bytes);
  }
}

}  // namespace
}  // namespace qs::sandbox
