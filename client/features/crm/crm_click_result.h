#pragma once

#include <memory>
#include <vector>

#include "api/crm/forward.h"
#include "base/promise.h"
#include "base/task.h"

namespace qs::crm {

class ICrmItem;

// What a click on a CRM grants, and where it leads.
struct CrmClickResult {
  std::vector<std::shared_ptr<api::crm::ICrmTarget>> TargetsToAward;
  std::shared_ptr<ICrmItem> CrmItem;
  std::shared_ptr<IPromise<>> ClickPromise;  // of the report to the backend
  std::shared_ptr<api::crm::ICrmTarget> SelectedTarget;

  // The targets that a click on this one awards: those of a multiple target, unless the player chooses among them.
  static std::vector<std::shared_ptr<api::crm::ICrmTarget>> AwardedBy(
      const std::shared_ptr<api::crm::ICrmTarget>& selected);

  // The first target to award that leads to another place, or null.
  std::shared_ptr<api::crm::ICrmTarget> TargetToNavigate() const;
};

// Waits under a popup until the backend has granted what a CRM promised, then navigates and reveals packs.
class IWaitForCrmCommand {
 public:
  virtual ~IWaitForCrmCommand() = default;
  virtual void Execute(CrmClickResult result) = 0;
};

// Moves the lobby to the game that the end location of the last clicked CRM names.
class ICrmProcessEndLocationCommand {
 public:
  virtual ~ICrmProcessEndLocationCommand() = default;
  virtual void Execute() = 0;
};

}  // namespace qs::crm
