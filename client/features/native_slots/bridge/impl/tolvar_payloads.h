/*
 * Turns the text of an event into its typed payload. ReadPayload parses the text and wraps it in
 * PayloadMembers, then overload resolution picks the ReadMembers function that lists the member
 * names for that type. Payloads derived from SignedPayload get their signing members in addition,
 * in one place for all of them. Since missing members are skipped, the defaults in the payload
 * types decide what a listener sees for them.
 */
#pragma once

#include <limits>
#include <string>
#include <string_view>

#include "api/runtime/reader.h"
#include "base/text.h"
#include "client/features/native_slots/bridge/tolvar_events.h"

namespace qs::native_slots {

// The parameter only selects the overload by its type. Both tables are static because kType refers
// to kMembers and is itself returned by reference.
inline const api::EnumType& Describe(RecoveryStatus) {
  using enum RecoveryStatus;
  static constexpr api::EnumMember kMembers[] = {
      {static_cast<int>(Unknown), "Unknown", ""},
      {static_cast<int>(InvalidBlob), "InvalidBlob", ""},
      {static_cast<int>(DecryptionFailed), "DecryptionFailed", ""},
      {static_cast<int>(MaxRetriesReached), "MaxRetriesReached", ""},
      {static_cast<int>(TimeOut), "TimeOut", ""},
      {static_cast<int>(FatalError), "FatalError", ""},
      {static_cast<int>(RecoveryPoint), "RecoveryPoint", ""},
      {static_cast<int>(Started), "Started", ""},
      {static_cast<int>(Completed), "Completed", ""},
  };
  static constexpr api::EnumType kType{"RecoveryStatus", kMembers};
  return kType;
}

// Reads members by name, ignoring case. A missing member keeps its value; one of the wrong type throws JsonException.
class PayloadMembers {
 public:
  // Keeps a reference, so the JSON must outlive this object.
  explicit PayloadMembers(const Json& payload) : _payload(payload) {}

  template <class T>
  void operator()(std::string_view name, T& value) const {
    const Json& json = Find(name);
    // A member that is present but null counts as missing. Others are written back to text,
    // because the reader takes text rather than a parsed value.
    if (!json.IsNull()) api::Reader(json.ToString()).Read(value);
  }
  // Preferred over the template for this exact type. It reads into a wider integer to check the
  // range before narrowing: 4294967295 passes, while 4294967296 and -1 throw instead of wrapping
  // round. Starting from the current value lets a missing member pass the check unchanged.
  void operator()(std::string_view name, std::uint32_t& value) const {
    std::int64_t wide = value;
    (*this)(name, wide);
    if (wide < 0 || wide > std::numeric_limits<std::uint32_t>::max()) throw JsonException("A number is out of range");
    value = static_cast<std::uint32_t>(wide);
  }
  // The optional is filled only when the member is there, so listeners can tell absent data from
  // data whose own members are missing.
  void operator()(std::string_view name, std::optional<PersistentDataPayload>& value) const {
    const Json& json = Find(name);
    if (json.IsNull()) return;
    const PayloadMembers read(json);
    read("persistent_data", value.emplace().PayloadData);
    read("updated", value->Updated);
  }

 private:
  // The exact name is tried first and wins over one that differs in case. Failing that, the first
  // match in the payload's order is taken. With no match the null value from the first lookup is
  // returned, which callers treat as missing.
  const Json& Find(std::string_view name) const {
    const Json& exact = _payload[name];
    if (!exact.IsNull()) return exact;
    for (const auto& [each, value] : _payload.Members()) {
      if (EqualsIgnoreCase(each, name)) return value;
    }
    return exact;
  }

  const Json& _payload;
};

inline void ReadMembers(const PayloadMembers& read, AutoPlayToggledPayload& payload) {
  read("enabled", payload.Enabled);
}
inline void ReadMembers(const PayloadMembers& read, BalanceInsufficientPayload& payload) {
  read("balance", payload.Balance);
  read("stake", payload.Stake);
}
inline void ReadMembers(const PayloadMembers& read, UserInputStatePayload& payload) { read("state", payload.State); }
inline void ReadMembers(const PayloadMembers& read, CollectJackpotWinPayload& payload) { read("winID", payload.WinId); }
inline void ReadMembers(const PayloadMembers& read, DestroyedPayload& payload) { read("success", payload.Success); }
inline void ReadMembers(const PayloadMembers& read, ErrorPayload& payload) {
  read("code", payload.Code);
  read("message", payload.Message);
  read("fatal", payload.Fatal);
}
inline void ReadMembers(const PayloadMembers& read, LoadedPayload& payload) { read("success", payload.Success); }
inline void ReadMembers(const PayloadMembers& read, LoadingProgressPayload& payload) {
  read("percentage", payload.Progress);
}
inline void ReadMembers(const PayloadMembers& read, NotifyGameRulesActivePayload& payload) {
  read("activeState", payload.ActiveState);
}
inline void ReadMembers(const PayloadMembers& read, RecoveryStatusPayload& payload) {
  read("status", payload.Status);
  read("data", payload.Data);
  read("flags", payload.Flags);
}
inline void ReadMembers(const PayloadMembers& read, RoundEndedPayload& payload) {
  read("wager", payload.Wager);
  read("win", payload.Win);
  read("persistent_game_data", payload.PersistentGameData);
  read("persistent_global_data", payload.PersistentGlobalData);
}
inline void ReadMembers(const PayloadMembers& read, RoundStartedPayload& payload) {
  read("wager", payload.Wager);
  read("wager_per_level", payload.WagerPerLevel);
}
inline void ReadMembers(const PayloadMembers& read, StakeChangedPayload& payload) { read("value", payload.Value); }
// Empty but needed: ReadPayload calls an overload for each payload type, and without this one the
// event's table entry would not compile.
inline void ReadMembers(const PayloadMembers&, JackpotTriggeredPayload&) {}
inline void ReadMembers(const PayloadMembers& read, FeatureTotalWinChangedPayload& payload) {
  read("feature_win_changed_count", payload.FeatureWinChangedCount);
  read("wager", payload.Wager);
  read("win", payload.Win);
  read("accumulated_win", payload.AccumulatedWin);
  read("feature_name", payload.FeatureName);
}
inline void ReadMembers(const PayloadMembers& read, JackpotOnDemandPayload& payload) {
  read("wager", payload.Wager);
  read("increments", payload.Increments);
}

template <class Payload>
Payload ReadPayload(const std::string& text) {
  // Needs a name of its own, since the reader below refers to it until the payload is complete.
  const Json json = Json::Parse(text);
  const PayloadMembers read(json);
  Payload payload;
  ReadMembers(read, payload);
  if constexpr (std::is_base_of_v<SignedPayload, Payload>) {
    read("token", payload.Token);
    read("tolvar_session_id", payload.SessionId);
    read("signature", payload.Signature);
    // Keeps the very text that was parsed, because writing the JSON again could change its
    // characters and a signature depends on them. For events from the library this is the text
    // after ClearJsonFloats.
    payload.OriginalJson = text;
  }
  return payload;
}

}  // namespace qs::native_slots
