#pragma once

namespace qs::lobby {

class ICrmInSlotModel {
 public:
  virtual ~ICrmInSlotModel() = default;
  // Whether a slot game is open whose side panel may show an offer button.
  virtual bool IsCrmInSlotAvailable() const = 0;
};

}  // namespace qs::lobby
