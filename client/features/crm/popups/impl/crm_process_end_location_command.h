/*
 * Declares the command that turns a CRM's end location into a game request. It has no data of its
 * own: location, lobby and session are injected models, read when Execute runs.
 */
#pragma once

#include "base/container.h"
#include "client/features/crm/crm_click_result.h"

namespace qs::lobby {
class ILobbyModel;
}
namespace qs::slots {
class ICurrentGameSession;
}

namespace qs::crm {

class ICrmEndLocationModel;

class CrmProcessEndLocationCommand final : public Object, public ICrmProcessEndLocationCommand {
 public:
  void Execute() override;

 private:
  ICrmEndLocationModel& _endLocation = Inject<ICrmEndLocationModel>();
  lobby::ILobbyModel& _lobby = Inject<lobby::ILobbyModel>();
  slots::ICurrentGameSession& _session = Inject<slots::ICurrentGameSession>();
};

}  // namespace qs::crm
