#pragma once

#include <array>
#include <string>
#include <utility>
#include <vector>

#include "core/data/BaseConfig.h"
#include "core/settings/Languages.h"

namespace ui {

/// The same in each language.
template <class T>
struct Translations : core::BaseConfig {
    T zh_cn, zh_tw, en, ja, ko, ru, sp, fr, po, ge, ar, It, Ma, Vi, In, Th, PL, Tr, Sv, Ro, Nl, Nb, Fi;

    /// None for a number that is no language.
    const T* Find(core::ELangType language) const
    {
        const auto place = static_cast<std::size_t>(language);
        return place < kFields.size() ? &(this->*kFields[place].first) : nullptr;
    }

protected:
    template <class Row>
    static void DescribeFields(engine::TypeBuilder<Row>& type)
    {
        [&]<std::size_t... I>(std::index_sequence<I...>) {
            (type.template Field<kFields[I].first>(kFields[I].second), ...);
        }(std::make_index_sequence<kFields.size()>());
    }

private:
    using Field = std::pair<T Translations::*, const char*>;
    static constexpr std::array<Field, 23> kFields{{
        // in the order of `ELangType`
        {&Translations::zh_cn, "zh_cn"}, {&Translations::zh_tw, "zh_tw"}, {&Translations::en, "en"},
        {&Translations::ja, "ja"},       {&Translations::ko, "ko"},       {&Translations::ru, "ru"},
        {&Translations::sp, "sp"},       {&Translations::fr, "fr"},       {&Translations::po, "po"},
        {&Translations::ge, "ge"},       {&Translations::ar, "ar"},       {&Translations::It, "It"},
        {&Translations::Ma, "Ma"},       {&Translations::Vi, "Vi"},       {&Translations::In, "In"},
        {&Translations::Th, "Th"},       {&Translations::PL, "PL"},       {&Translations::Tr, "Tr"},
        {&Translations::Sv, "Sv"},       {&Translations::Ro, "Ro"},       {&Translations::Nl, "Nl"},
        {&Translations::Nb, "Nb"},       {&Translations::Fi, "Fi"},
    }};
};

/// A row of "LanguageConfig": one text.
struct LangData : Translations<std::string> {
    std::string id;
    const std::string& UniqueID() const { return id; }
    static void Describe(engine::TypeBuilder<LangData>& type)
    {
        type.Name("GameFrame.LangData").Field<&LangData::id>("id");
        DescribeFields(type);
    }
};

/// A row of "MLanguageImageConfig": one picture, as the names of its sprite and of the atlas that holds it.
struct ImageData : Translations<std::vector<std::string>> {
    std::string id;
    const std::string& UniqueID() const { return id; }
    static void Describe(engine::TypeBuilder<ImageData>& type)
    {
        type.Name("GameFrame.ImageData").Field<&ImageData::id>("id");
        DescribeFields(type);
    }
};

}  // namespace ui
