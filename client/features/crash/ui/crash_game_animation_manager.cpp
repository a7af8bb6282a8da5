/*
 * Turns the phases of a round into parameters for four animators: character, movement, background
 * and trail. The public methods only start a phase; events that the animators raise finish it. The
 * character's "Start" event begins the upward movement, its "Restart" event cleans up after a
 * crash, and the movement's end event cleans up after the grand multiplier. Parameters set as
 * bools hold their value until some method here clears them, so each flight depends on the resets
 * of the one before.
 */
#include "client/features/crash/ui/crash_game_animation_manager.h"

namespace qs::crash {
namespace {

// Parameters. "Start" and "Restart" are also events of the character.
constexpr AnimatorHash kAppear = "Appear";
constexpr AnimatorHash kStart = "Start";
constexpr AnimatorHash kCrash = "Crash";
constexpr AnimatorHash kRestart = "Restart";
constexpr AnimatorHash kFly = "Fly";
constexpr AnimatorHash kGrandMultiplierAchieved = "GrandMultiplierAchieved";
constexpr AnimatorHash kGrandMultiplierCharacterAnimationEnded = "GrandMultiplierCharacterAnimationEnded";
// An event of the movement.
constexpr AnimatorHash kGrandMultiplierAnimationEnd = "GrandMultiplierAnimationEnd";

}  // namespace

void CrashGameAnimationManager::OnCreated() {
  Character->KeepsState = true;
  CharacterRoot->SetActive(false);
  Character->AddListener(kStart, {this, &CrashGameAnimationManager::StartUpwardMovement});
  Character->AddListener(kRestart, {this, &CrashGameAnimationManager::ResetAfterPlayerCrashed});
  Movement->AddListener(kGrandMultiplierAnimationEnd,
                        {this, &CrashGameAnimationManager::ResetAfterPlayerReachedGrandMultiplier});
}

// Clears what the last reset left set: ResetCharacter() leaves kRestart true, and the grand
// multiplier's reset leaves its "ended" flag true.
void CrashGameAnimationManager::MakeCharacterAppear() {
  CharacterRoot->SetActive(true);
  Character->SetBool(kGrandMultiplierCharacterAnimationEnded, false);
  Character->SetBool(kRestart, false);
  Character->SetBool(kAppear, true);
  StopMovement();
}

void CrashGameAnimationManager::StartFlying() {
  // Does not move the character yet. StartUpwardMovement() waits for the character's own "Start"
  // event.
  Character->SetBool(kStart, true);
  Trail->SetTrigger(kStart);
  Background->SetTrigger(kStart);
}

void CrashGameAnimationManager::Crash() {
  Character->SetBool(kCrash, true);
  // A bool, unlike the trail's trigger, so it lasts until ResetAfterPlayerCrashed() clears it.
  Background->SetBool(kCrash, true);
  Trail->SetTrigger(kRestart);
  Explosion->ShowExplosion();
}

void CrashGameAnimationManager::FlyAway() {
  Character->SetBool(kGrandMultiplierAchieved, true);
  Movement->SetBool(kGrandMultiplierAchieved, true);
  Trail->SetBool(kGrandMultiplierAchieved, true);
}

void CrashGameAnimationManager::StartUpwardMovement() { Movement->SetBool(kFly, true); }
void CrashGameAnimationManager::StopMovement() { Movement->SetBool(kFly, false); }

void CrashGameAnimationManager::ResetAfterPlayerCrashed() {
  StopMovement();
  ResetCharacter();
  Background->SetBool(kCrash, false);
}

// The trail is restarted only now, as it follows the character until the movement has ended. After
// a crash, Crash() restarts it at once.
void CrashGameAnimationManager::ResetAfterPlayerReachedGrandMultiplier() {
  ResetCharacter();
  Character->SetBool(kGrandMultiplierAchieved, false);
  Character->SetBool(kGrandMultiplierCharacterAnimationEnded, true);
  Movement->SetBool(kGrandMultiplierAchieved, false);
  Trail->SetBool(kGrandMultiplierAchieved, false);
  Trail->SetTrigger(kRestart);
  StopMovement();
}

// The part that both endings share. Whatever only one of them sets, such as
// kGrandMultiplierAchieved, is cleared by its own reset.
void CrashGameAnimationManager::ResetCharacter() {
  Character->SetBool(kRestart, true);
  Character->SetBool(kAppear, false);
  Character->SetBool(kStart, false);
  Character->SetBool(kCrash, false);
  Background->SetTrigger(kRestart);
}

}  // namespace qs::crash
