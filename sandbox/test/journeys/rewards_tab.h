#pragma once

#include <filesystem>
#include <fstream>

#include "client/features/zarnel/tiers/rewards_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/root_view.h"
#include "client/gui/views/view_definition.h"
#include "client/gui/views/view_layer_names.h"
#include "engine/files/folders.h"
#include "engine/testing/device/fake_platform.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {

// A plain screen in place of the seasons screen, which is not built yet.
class RewardsTabHost final : public views::RootView {
 public:
  Ref<zarnel::RewardsView> Tab{"_tab"};
};

class RewardsTabHostPresenter final : public views::BasePresenter<RewardsTabHost> {
 public:
  void Initialize() override { View().Tab->CloseRequested += {this, &RewardsTabHostPresenter::CloseView}; }
};

// Opens the rewards tab with the whole client around it:
//
//   StartToLobby();
//   OpenRewardsTab();
//   Tap("CollectAll");
class RewardsTabJourney : public Journey {
 protected:
  RewardsTabJourney() {
    std::filesystem::copy("sandbox/content", _content.Path(), std::filesystem::copy_options::recursive);
    std::ofstream(_content / "Resources/RewardsTabHost.json") << R"({
      "name": "RewardsTabHost",
      "rect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "position": [0, 0], "size": [0, 0]},
      "components": [{"type": "RewardsTabHost", "fields": {"_tab": "/Tab"}}],
      "children": [
        {"name": "Backdrop", "template": "Backdrop"},
        {"name": "Tab", "template": "RewardsView", "rect": {"position": [0, -60], "size": [-300, -180]}}
      ]
    })";
    _stage.Platform().Folders->InstalledData = _content.Path();
  }

  void OpenRewardsTab() {
    auto& presenters = _stage.Get<views::PresenterBinder>();
    if (!presenters.HasBind(ComponentType::Of<RewardsTabHost>())) {
      presenters.Bind<RewardsTabHost, RewardsTabHostPresenter>();
    }
    _stage.Get<views::IQuellstarViewManager>().OpenView(_host);
    _stage.WaitForView(*_host);
    _stage.WaitUntil([this] { return Tab().Owner().GetInChildren<zarnel::RewardsFooterView>() != nullptr; });
    _stage.Wait(1);
  }
  void CloseRewardsTab() {
    Tab().Close();
    _stage.WaitUntil([this] { return !_stage.Get<views::IQuellstarViewManager>().IsViewOpen(*_host); });
  }

  zarnel::RewardsView& Tab() { return *_stage.Find("RewardsTabHost/Tab").Get<zarnel::RewardsView>(); }
  // The row of the milestone at these points: Tap({Row("500"), "Collect"}).
  GameObject& Row(const std::string& points) {
    for (const auto* each : Tab().Owner().GetAllInChildren<zarnel::RewardItemView>()) {
      if (each->AmountZarnelUnlockLabel->GetText().ends_with(points)) return each->Owner();
    }
    throw Exception("The ladder has no milestone at " + points);
  }

 private:
  const TemporaryFolder _content;
  const std::shared_ptr<const views::ViewDefinition> _host =
      views::ViewDefinition::Of("RewardsTabHost", views::ViewLayerNames::Screen, "RewardsTabHost", false, false);
};

}  // namespace qs::sandbox
