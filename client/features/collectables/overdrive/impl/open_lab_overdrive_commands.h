/*
 * One base class holds the whole course of loading and opening a popup, and two small subclasses
 * fill in what differs for the start and the end of the event.
 */
#pragma once

#include "base/task.h"
#include "client/core/app/disposable_command.h"
#include "client/features/collectables/lab_overdrive_model.h"

namespace qs::errors {
class IErrorReporter;
}
namespace qs::views {
class CataloguedView;
class IInteractionManager;
class IQuellstarViewManager;
}  // namespace qs::views

namespace qs::collectables {

class ICollectablesViewAssetsManager;
class LabOverdriveModel;

// Loads the popup's bundle, then opens it, unless the event has moved on meanwhile.
class OpenLabOverdrivePopupCommand : public app::DisposableCommand {
 public:
  // A failed load goes to Report and not to the caller, for whom the task is simply done.
  Task<> Execute();

 protected:
  OpenLabOverdrivePopupCommand(const views::CataloguedView& popup, LabOverdriveState due) : _popup(popup), _due(due) {}

  // Comes after loading and before the view opens, and has to move the model's state on from _due.
  virtual void NoteShown() = 0;
  // Not called for a cancelled load.
  virtual void Report(std::exception_ptr failure) = 0;

  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  LabOverdriveModel& _model = Inject<LabOverdriveModel>();

 private:
  ICollectablesViewAssetsManager& _assets = Inject<ICollectablesViewAssetsManager>();
  views::IInteractionManager& _interactions = Inject<views::IInteractionManager>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  // Kept as a reference, so the definition has to outlive the command.
  const views::CataloguedView& _popup;
  const LabOverdriveState _due;
};

class OpenLabOverdriveStartCommand final : public OpenLabOverdrivePopupCommand {
 public:
  OpenLabOverdriveStartCommand();

 private:
  void NoteShown() override;
  void Report(std::exception_ptr failure) override;
};

class OpenLabOverdriveEndCommand final : public OpenLabOverdrivePopupCommand {
 public:
  OpenLabOverdriveEndCommand();

 private:
  void NoteShown() override;
  void Report(std::exception_ptr failure) override;
};

}  // namespace qs::collectables
