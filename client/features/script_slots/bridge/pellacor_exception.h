/*
 * Gives script games their own error codes and exception types. The codes are plain integers in
 * separate ranges: 0 and 1, 50 to 60, 3000 to 3002 and 4000 to 4004. The fatal and the non-fatal
 * exception share PellacorException as their base and each add an interface of the slots code, so
 * a handler can select by origin or by severity.
 */
#pragma once

#include "client/features/slots/player/slot_exception.h"

namespace qs::script_slots {

// The codes of a script game's errors.
namespace PellacorErrorCodes {
inline constexpr int General = 0;
inline constexpr int GeneralLobbyInteraction = 1;

// This range is used without a gap up to 60, so the next free code is 61.
inline constexpr int CouldNotSendMessage = 50;
inline constexpr int MessageTimeout = 51;
inline constexpr int MessageNotJson = 52;
inline constexpr int MessageNotArray = 53;
inline constexpr int BadMessageId = 54;
inline constexpr int InvokeGameBackendServiceFailed = 55;
inline constexpr int ClearRecoveryServiceFailed = 56;
inline constexpr int NotConnected = 57;
inline constexpr int InvalidMessageFormat = 58;
inline constexpr int ReceivedWrongMessageId = 59;
inline constexpr int ReceivedWrongRequestId = 60;

inline constexpr int AlreadyStarted = 3000;
inline constexpr int MaximumRetriesExceeded = 3001;
inline constexpr int ForciblyClosedByClient = 3002;

inline constexpr int MissingConnectionData = 4000;
inline constexpr int InvalidConnectionData = 4001;
inline constexpr int InitGameFailed = 4002;
inline constexpr int ConnectionTimeout = 4003;
inline constexpr int ConnectionDropped = 4004;
}  // namespace PellacorErrorCodes

// The base of all errors of a script game.
class PellacorException : public ExceptionOf<PellacorException, slots::SlotException> {
  using ExceptionOf::ExceptionOf;
};

// The game cannot go on.
class FatalPellacorException : public ExceptionOf<FatalPellacorException, PellacorException>,
                               public slots::IFatalSlotException {
  using ExceptionOf::ExceptionOf;
};

// The game can go on. Catching PellacorException catches this one as well as the fatal one.
class NonFatalPellacorException : public ExceptionOf<NonFatalPellacorException, PellacorException>,
                                  public slots::INonFatalSlotException {
  using ExceptionOf::ExceptionOf;
};

}  // namespace qs::script_slots
