/*
 * Declares one presenter for each of two bar views on top of the shared MissionBarPresenter. Bar()
 * hands out the concrete view as an IMissionBar, and OpenPopup supplies the step that differs, so
 * the common logic need not know which bar it drives.
 */
#pragma once

#include "client/features/persistence_missions/bars/ui/mission_bar_presenter.h"
#include "client/features/persistence_missions/bars/ui/persistence_portrait_bar_view.h"
#include "client/features/persistence_missions/bars/ui/persistence_v3_bar_view.h"

namespace qs::persistence_missions {

class PersistenceV3BarPresenter final : public views::Presenter<PersistenceV3BarView, MissionBarPresenter> {
 public:
  void Initialize() override;

 private:
  IMissionBar& Bar() const override { return View(); }
  void OpenPopup(const MissionPtr& mission) override;
  void OnLabOverdriveUpdated();
};

class PersistencePortraitBarPresenter final : public views::Presenter<PersistencePortraitBarView, MissionBarPresenter> {
 public:
  void Initialize() override;

 private:
  IMissionBar& Bar() const override { return View(); }
  void OpenPopup(const MissionPtr& mission) override;
};

}  // namespace qs::persistence_missions
