#pragma once

#include <map>
#include <string>
#include <vector>

#include "base/event.h"
#include "base/time.h"
#include "sandbox/backend/feature.h"

namespace qs::sandbox {

// The offers and messages that the backend wants the player to see. Each file pushes/crm_*.json announces one.
class Crms final : public Feature {
 public:
  explicit Crms(Backend& backend);

  // What the client has reported about this offer, in order: "shown", "clicked", "closed".
  std::vector<std::string> ReportsOn(const std::string& offerId) const;
  // Pays what a click on the CRM awards. If the player chooses a target, `choice` is its id. Returns false if the CRM
  // stays, because the click only begins a purchase or a video.
  bool Pay(const Json& crm, const std::string& choice);
  // Takes the offer off the lobby's tile or out of its menu, if it is there.
  void Withdraw(const std::string& offerId);
  Event<const std::string&> Withdrawn;  // with the offer's id, wherever the offer is

 private:
  ScriptedAnswer Log(const Request& request);
  ScriptedAnswer OpenPayload(const Request& request);
  bool PayTarget(const Json& target, const std::string& offerId);
  void OfferAgain();

  struct Offer {
    Json Removal;  // the order that takes it out of the lobby's tile or menu; null for a popup
    DateTime Announced;

    bool IsPopup() const { return Removal.IsNull(); }
  };

  std::map<std::string, Json> _unclicked;  // by offer id
  std::map<std::string, Offer> _offers;    // by offer id, without popups that the player has answered
  int _visit = _backend.Visits();
  std::map<std::string, std::vector<std::string>> _reports;
};

}  // namespace qs::sandbox
