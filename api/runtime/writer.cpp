#include "api/runtime/writer.h"

#include <algorithm>

#include "api/runtime/reader.h"
#include "api/runtime/record.h"
#include "base/decimal.h"
#include "base/json.h"
#include "base/time.h"

namespace qs::api {
namespace {

bool HasMember(const RecordType& type, std::string_view name) {
  return std::ranges::find(type.Members, name, &Member::WireName) != type.Members.end() ||
         (type.Base && HasMember(type.Base(), name));
}

std::string WrittenValueOf(const Member& member, const void* record) {
  Writer writer(Defaults::Write);
  member.Type->Write(writer, member.In(record));
  return writer.Take();
}

// If the member is the discriminator, returns the kind that selected the record's type; otherwise null. The member's
// enum may have a different text for that kind, or none, and writing that would make the record read back as its base.
const Family::Kind* FindKindIn(const RecordType& head, const Member& member, const void* record) {
  if (!head.Family || member.WireName != head.Family->Discriminator) return nullptr;
  const std::string held = WrittenValueOf(member, record);
  for (const Family::Kind& kind : head.Family->Kinds) {
    if (&kind.Record() != &head.TypeOf(record)) continue;
    const std::string text = Json(std::string(kind.WireText)).ToString();
    const std::shared_ptr<void> probe = head.Make();
    Reader reader(text);
    member.Type->Read(reader, member.In(probe.get()));
    if (WrittenValueOf(member, probe.get()) == held) return &kind;
  }
  return nullptr;
}

}  // namespace

void Writer::Write(const Decimal& value) {
  std::string digits = value.ToString();
  if (digits.find('.') == std::string::npos) digits += ".0";
  _json.Number(digits);
}

void Writer::Write(const DateTime& value) { _json.Text(value.ToIso()); }
void Writer::Write(const Json& value) { value.Write(_json); }

void Writer::WriteEnum(const EnumType& type, int number) {
  const EnumMember* member = type.Find(number);
  if (member && !member->WireText.empty()) {
    _json.Text(member->WireText);
  } else {
    _json.Number(std::to_string(number));
  }
}

void Writer::WriteRecord(const RecordType& declared, const void* record) {
  const RecordType& type = declared.TypeOf ? declared.TypeOf(record) : declared;
  if (type.WriteByHand) return Write(type.WriteByHand(record));
  _json.OpenObject();
  if (_defaults == Defaults::Omit) WriteKind(type);
  WriteMembers(type, record);
  _json.CloseObject();
}

// Stored JSON needs the discriminator even if no member holds it, so that it reads back as the same type.
void Writer::WriteKind(const RecordType& type) {
  for (const RecordType* head = &type; head; head = head->Base ? &head->Base() : nullptr) {
    if (!head->Family || HasMember(type, head->Family->Discriminator)) continue;
    for (const Family::Kind& kind : head->Family->Kinds) {
      if (&kind.Record() != &type) continue;
      _json.Name(head->Family->Discriminator);
      _json.Text(kind.WireText);
      return;
    }
  }
}

void Writer::WriteMembers(const RecordType& type, const void* record, const RecordType* besides) {
  if (type.Base) WriteMembers(type.Base(), record, besides);
  const AnyRecord payload = type.Payload ? static_cast<const Record*>(record)->GetPayload() : AnyRecord();
  for (const Member& member : type.Members) {
    const void* value = member.In(record);
    if (besides && HasMember(*besides, member.WireName)) continue;
    if (member.Flags & Member::kRest) {
      member.Type->WriteEntries(*this, value);
      continue;
    }
    if (const auto* kind = _defaults == Defaults::Omit ? FindKindIn(type, member, record) : nullptr) {
      _json.Name(member.WireName);
      _json.Text(kind->WireText);
      continue;
    }
    const bool isPayload = payload.Type && member.WireName == type.Payload->Member;
    const bool isDefault = !isPayload && member.Type->IsDefault(value);
    if (isDefault && (_defaults == Defaults::Omit || member.Flags & Member::kOmitDefault)) continue;

    _json.Name(member.WireName);
    if (isPayload && payload.Record) {
      WriteRecord(*payload.Type, payload.Record);
    } else if (isPayload || (isDefault && member.Type->IsNullable)) {
      _json.Null();
    } else {
      member.Type->Write(*this, value);
    }
  }
  if (payload.Record && type.Payload->Member.empty()) {
    const RecordType& its = payload.Type->TypeOf ? payload.Type->TypeOf(payload.Record) : *payload.Type;
    WriteMembers(its, payload.Record, &type);
  }
}

}  // namespace qs::api
