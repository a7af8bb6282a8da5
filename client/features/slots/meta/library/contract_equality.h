/*
 * Turns each contract into a tuple of references with MembersOf, which the recursive templates
 * Equals and HashCode then walk. Both choose a branch for each type at compile time, and the order
 * of the branches matters where a type could fit several. The hash may ignore a difference that
 * Equals sees, but never the reverse, or equal values would hash apart.
 */
#pragma once

#include <algorithm>
#include <concepts>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <tuple>

#include "api/meta/records.h"

// Compares and hashes the meta service's contracts by value. Generated records have neither operation.
namespace qs::slots::meta_client {
namespace detail {

template <class T, class... Ts>
concept OneOf = (std::same_as<T, Ts> || ...);

// The members of each contract, in declaration order.
inline auto MembersOf(const api::meta::CounterResponseDto& c) {
  return std::tie(c.Config, c.ElapsedMs, c.PausedMs, c.IsPaused, c.Value);
}
// The listed contracts have the same member names, so one constrained template serves them all
// without accepting other types.
auto MembersOf(const OneOf<api::meta::CounterResponseDtoConfig, api::meta::CounterConfigDto,
                           api::meta::CreateCounterDto> auto& c) {
  return std::tie(c.Delta, c.DeltaMilliseconds, c.LowerBound, c.UpperBound, c.InitialValue, c.IsContinuous);
}
inline auto MembersOf(const api::meta::CounterMutationDto& c) { return std::tie(c.Amount); }
inline auto MembersOf(const api::meta::CreateHiveRequestDto& c) { return std::tie(c.Data); }
inline auto MembersOf(const api::meta::HiveResponseDto& c) { return std::tie(c.HiveKey, c.Data); }
inline auto MembersOf(const api::meta::CreateXpDefinitionDto& c) { return std::tie(c.LevelTiers, c.StartingLevel); }
auto MembersOf(const OneOf<api::meta::XpDefinitionResponseDto, api::meta::XpValueResponseDtoDefinition> auto& c) {
  return std::tie(c.LevelTiers, c.StartingLevel, c.EndingLevel, c.TotalLevels);
}
inline auto MembersOf(const api::meta::XpValueResponseDto& c) {
  return std::tie(c.Definition, c.CurrentLevel, c.TotalXp, c.XpInLevel, c.XpRemaining);
}
auto MembersOf(const OneOf<api::meta::Check200Response, api::meta::Check503Response> auto& c) {
  return std::tie(c.Status, c.Info, c.Error, c.Details);
}
inline auto MembersOf(const api::meta::Check200ResponseInfoValue& c) {
  return std::tie(c.Status, c.AdditionalProperties);
}

// Finds only the overloads declared above it, since argument-dependent lookup searches the
// namespace of the contracts and not this one. A new overload must therefore come before this
// line.
template <class T>
concept Contract = requires(const T& value) { MembersOf(value); };
template <class T>
concept Nullable = requires(const T& value) { *value; };
using HealthByName = OrderedMap<std::string, std::shared_ptr<const api::meta::Check200ResponseInfoValue>>;

}  // namespace detail

// Decimals are compared by value, so 1.0 equals 1.00. Order matters in lists and maps, but not in AdditionalProperties.
template <class T>
bool Equals(const T& a, const T& b) {
  if constexpr (detail::Contract<T>) {
    const auto compare = [&](const auto&... left) {
      return std::apply([&](const auto&... right) { return (Equals(left, right) && ...); }, detail::MembersOf(b));
    };
    return std::apply(compare, detail::MembersOf(a));
  } else if constexpr (detail::Nullable<T>) {
    // Two nulls are equal, and a null differs from a present value, even from an empty map.
    return a && b ? Equals(*a, *b) : !a && !b;
  } else if constexpr (std::same_as<T, detail::HealthByName>) {
    // Compares the entries through their pointers. The map's own comparison would compare the
    // addresses.
    return std::ranges::equal(
        a, b, [](const auto& x, const auto& y) { return x.first == y.first && Equals(x.second, y.second); });
  } else if constexpr (std::same_as<T, OrderedMap<std::string, Json>>) {
    // Here {a: 1, b: 2} equals {b: 2, a: 1}.
    return std::ranges::is_permutation(a, b);
  } else {
    return a == b;
  }
}

// Equal values have equal hashes. Null members are skipped.
template <class T>
std::uint32_t HashCode(const T& value) {
  if constexpr (detail::Contract<T>) {
    // A contract whose members are all null keeps this start value. One member that hashes to 3
    // gives 41 * 59 + 3 = 2422, and larger results wrap around as unsigned numbers.
    std::uint32_t hash = 41;
    const auto add = [&]<class Member>(const Member& member) {
      if constexpr (detail::Nullable<Member>) {
        if (member) hash = hash * 59 + HashCode(*member);
      } else if constexpr (std::same_as<Member, Json>) {
        // Only the kind is hashed, so two different JSON objects collide and Equals has to tell
        // them apart.
        if (!member.IsNull()) hash = hash * 59 + static_cast<std::uint32_t>(member.GetKind());
      } else {
        hash = hash * 59 + HashCode(member);
      }
    };
    std::apply([&](const auto&... members) { (add(members), ...); }, detail::MembersOf(value));
    return hash;
  } else if constexpr (std::same_as<T, Decimal>) {
    // The conversion drops trailing zeros, so 1.0 and 1.00 hash alike. Decimals closer than a
    // double can resolve may collide.
    return static_cast<std::uint32_t>(std::hash<double>()(value.ToDouble()));
  } else if constexpr (detail::OneOf<T, std::string, bool>) {
    return static_cast<std::uint32_t>(std::hash<T>()(value));
  } else {
    // Containers count by size alone, which keeps the hash independent of the order of their
    // entries.
    return static_cast<std::uint32_t>(value.size());
  }
}

}  // namespace qs::slots::meta_client
