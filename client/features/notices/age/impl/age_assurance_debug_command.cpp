/*
 * Adds a group of debug commands that run the age check, show a QR code, or choose a custom
 * response id which is stored in the age assurance model. An id can be picked by name or with a
 * fixed command, and both ways end in Store; clearing empties the optional again.
 */
#include <algorithm>

#include "base/enum_name.h"
#include "client/core/debug/debug_command.h"
#include "client/features/notices/age/impl/verify_age_command.h"
#include "engine/log/engine_log.h"
#include "engine/platform.h"

namespace qs::notices {
namespace {

class AgeAssuranceDebugCommand final : public debug::DebugCommand {
  void Describe(debug::CommandList& commands) override {
    using enum AgeGateCustomResponseId;
    static constexpr std::string_view kGroup = "AgeAssurance";
    commands.Add("VerifyAge", this, &AgeAssuranceDebugCommand::VerifyAge, {.Group = kGroup});
    // The options come from the same Names() that SetCustomResponseId searches, so an offered name
    // is always found.
    commands.Add("SetCustomResponseId", this, &AgeAssuranceDebugCommand::SetCustomResponseId,
                 {.Group = kGroup, .Parameters = {{"id"}}, .Options = Names()});
    commands.Add("ClearCustomResponseId", this, &AgeAssuranceDebugCommand::ClearCustomResponseId, {.Group = kGroup});
    commands.Add("SetVerified18Plus", this, &AgeAssuranceDebugCommand::Set<Verified18Plus>, {.Group = kGroup});
    commands.Add("SetSupervised13To17", this, &AgeAssuranceDebugCommand::Set<Supervised13To17>, {.Group = kGroup});
    commands.Add("SetUnknown", this, &AgeAssuranceDebugCommand::Set<Unknown>, {.Group = kGroup});
    commands.Add("SetApiNotAvailable", this, &AgeAssuranceDebugCommand::Set<ApiNotAvailable>, {.Group = kGroup});
    commands.Add("SetPlayServicesVersionOutdated", this, &AgeAssuranceDebugCommand::Set<PlayServicesVersionOutdated>,
                 {.Group = kGroup});
    commands.Add("SetInternalError", this, &AgeAssuranceDebugCommand::Set<InternalError>, {.Group = kGroup});
    commands.Add("ShowQrCode", this, &AgeAssuranceDebugCommand::ShowQrCode, {.Group = kGroup});
  }

  static std::vector<std::string> Names() {
    std::vector<std::string> names;
    // Relies on the ids running from 0 without gaps and on InternalError being the last: an id
    // added after it would not be offered.
    for (int id = 0; id <= static_cast<int>(AgeGateCustomResponseId::InternalError); ++id) {
      names.push_back(EnumName(static_cast<AgeGateCustomResponseId>(id)));
    }
    return names;
  }

  void VerifyAge() { Spawn(_verifyAge.Execute()); }
  void SetCustomResponseId(const std::string& name) {
    const auto names = Names();
    const auto found = std::ranges::find(names, name);
    if (found == names.end()) throw ArgumentException("There is no response " + name);
    // The position in the list is the id itself, since Names() starts at 0: the third name gives
    // id 2.
    Store(static_cast<AgeGateCustomResponseId>(found - names.begin()));
  }
  void ClearCustomResponseId() { _model.DebugCustomResponseId.reset(); }
  // One instantiation per id gives commands without parameters, since Add takes a member function.
  template <AgeGateCustomResponseId kId>
  void Set() {
    Store(kId);
  }
  void Store(AgeGateCustomResponseId id) {
    Platform::Get<IEngineLog>().Info("Setting Age Gate Custom response id to " + EnumName(id));
    _model.DebugCustomResponseId = id;
  }
  void ShowQrCode() { Spawn(_showQrCode.Execute("https://www.quellstar.com/")); }

  VerifyAgeCommand& _verifyAge = Inject<VerifyAgeCommand>();
  AgeAssuranceModel& _model = Inject<AgeAssuranceModel>();
  ShowAgeAssuranceQrCodeCommand& _showQrCode = Inject<ShowAgeAssuranceQrCodeCommand>();
};

// The class is in an unnamed namespace, so this object is its only link to the rest of the
// program.
const debug::DebugCommandClass<AgeAssuranceDebugCommand> kCommands;

}  // namespace
}  // namespace qs::notices
