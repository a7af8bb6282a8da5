#pragma once

namespace qs::crash {

// A part of the curve along which the multiplier grows. The durations are in seconds.
struct CrashGameMultiplierSpeedConfiguration {
  float StartValue;
  float EndValue;
  float Duration;
  float DurationWithoutBet;  // or once the player has cashed out
};

// Each part runs evenly. From the last one's end, the multiplier accelerates up to the game's highest one.
constexpr CrashGameMultiplierSpeedConfiguration kFixedMultiplierSpeeds[] = {
    {1, 2, 8, 4},        {2, 3, 5.28f, 2.64f},  {3, 4, 3.5f, 1.75f},   {4, 5, 2.3f, 1.15f},
    {5, 6, 2, 1},        {6, 7, 1.8f, 0.9f},    {7, 8, 1.6f, 0.8f},    {8, 9, 1.4f, 0.7f},
    {9, 10, 1.2f, 0.6f}, {10, 15, 4.5f, 2.25f}, {15, 20, 3.5f, 1.75f},
};

constexpr CrashGameMultiplierSpeedConfiguration AcceleratingSpeed(float grandMultiplier) {
  return {20, grandMultiplier, 25, 12.5f};
}

}  // namespace qs::crash
