#pragma once

namespace qs::jackpots {

// The types of templates, tiers and wins. They are compared as exact texts.
struct JackpotType {
  static constexpr const char* Single = "single";
  static constexpr const char* MultiTier = "multi_tier";
  static constexpr const char* Sap = "sap";
  static constexpr const char* Wap = "wap";
  static constexpr const char* Fixed = "fixed";
};

}  // namespace qs::jackpots
