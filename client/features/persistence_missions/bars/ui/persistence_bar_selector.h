#pragma once

#include <string>

#include "client/features/persistence_missions/bars/ui/persistence_portrait_bar_view.h"
#include "client/features/persistence_missions/bars/ui/persistence_v3_bar_view.h"
#include "client/features/persistence_missions/bars/ui/persistence_v4_bar_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::slots {
class ICurrentGameSession;
}
namespace qs::views {
class IQuellstarOrientationManager;
}

namespace qs::persistence_missions {

class IPersistenceModel;

// The place in the game screen for the bar of the game's mission.
class PersistenceBarSelectorView final : public views::SubView {
 public:
  TemplateRef<PersistenceV3BarView> ProgressBarV3Template{"_progressBarV3Template"};
  TemplateRef<PersistenceV4BarView> ProgressBarV4Template{"_progressBarV4Template"};
  TemplateRef<PersistenceV3BarView> ProgressBarLabOverdriveTemplate{"_progressBarLabOverdriveTemplate"};
  TemplateRef<PersistencePortraitBarView> SideBarTemplate{"_sideBarTemplate"};

  void CreatePersistenceV3Bar() { Show(ProgressBarV3Template); }
  void CreatePersistenceV4Bar() { Show(ProgressBarV4Template); }
  void CreateLabOverdriveBar() { Show(ProgressBarLabOverdriveTemplate); }
  void CreateSideBar() { Show(SideBarTemplate); }

 private:
  // Replaces the bar.
  template <class Bar>
  void Show(const TemplateRef<Bar>& original) {
    Reset();
    _bar = &original.Create(&Owner());
    AddSubView(*_bar);
  }
  void Reset();

  Handle<SubView> _bar;
};

// Tells the model which game is open, and builds the bar for the kind of its mission.
class PersistenceBarSelectorPresenter final : public views::BasePresenter<PersistenceBarSelectorView> {
 public:
  void Initialize() override;
  void Dispose() override;

 private:
  void OnTransitionInFinished() override;
  void OnMissionChanged(std::shared_ptr<missions::Mission> mission);
  void CreateBar();

  slots::ICurrentGameSession& _session = Inject<slots::ICurrentGameSession>();
  IPersistenceModel& _persistence = Inject<IPersistenceModel>();
  views::IQuellstarOrientationManager& _orientation = Inject<views::IQuellstarOrientationManager>();
  std::shared_ptr<missions::Mission> _mission;  // the one that the bar was built for
};

}  // namespace qs::persistence_missions
