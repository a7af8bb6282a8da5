#pragma once

#include <memory>
#include <string>
#include <utility>

#include "api/runtime/schema.h"

namespace qs::api {

struct AnyRecord {
  const RecordType* Type = nullptr;
  const void* Record = nullptr;
};

// The base of polymorphic records, which know their actual type at run time.
struct Record {
  virtual ~Record() = default;
  virtual const RecordType& GetRecordType() const = 0;
  // The result's type is null if the record has no typed payload.
  virtual AnyRecord GetPayload() const { return {}; }

  std::string ToString() const;
};

// A record with a payload whose type was selected by the record's "type" member.
template <class Carrier, class T>
struct Typed final : Carrier {
  std::shared_ptr<const T> Data;

  Typed() = default;
  explicit Typed(std::shared_ptr<const T> data) : Data(std::move(data)) {}

  AnyRecord GetPayload() const override { return {&RecordTypeOf<T>(), Data.get()}; }
};

}  // namespace qs::api
