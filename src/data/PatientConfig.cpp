/*
 * Builds the patient table from three helpers: one for looks, one for patients with an illness and
 * one for visitors. They share a running key, so the order of the calls alone decides which key a
 * row gets. The helpers fill in what their kind of row has in common, and the calls give only what
 * differs. Members that a helper leaves out are zero or empty, which makes the type 0, of no
 * department, for looks and visitors.
 */
#include "data/PatientConfig.h"

#include "base/GameEnums.h"

// clang-format off

namespace Config
{
using enum DepartmentType;

void PatientConfig::InitData()
{
    constexpr int Man = int(RoleSex::Man), Woman = int(RoleSex::Woman);
    // The lambdas capture this counter by reference and raise it with each row. A call put in
    // after the looks would move Npc_16 from 100018 to 100019, and the saved keys from there on
    // would mean somebody else.
    int key = 100002; // saved in the collection book: add at the end only

    // What cured patients walk home in, and what they wear in the ward, the recovery centre and the pharmacy.
    const auto addLook = [&](PatientType wears, int sex, const char* model)
    {
        // No name, description or icon is set, so these rows have nothing to show in the
        // collection book.
        Add(key++, {.patientType = int(wears), .model = model, .sexType = sex, .speed = 1.8f,
                    .hide = -1, .hide_rate_0 = -1, .hide_rate_1 = -1});
    };
    // Name and picture in the collection book; each illness has its own series of descriptions.
    const auto addPatient = [&](DepartmentType illness, int sex, float speed, const char* model, int description,
                                const char* icon, bool rare = false)
    {
        // The number of the enum value goes into the text keys as well as into type, so
        // renumbering DepartmentType would also point patients to other texts.
        const std::string text = Numbered("h_patient_desc_", int(illness));
        // Patients with the same illness share one name and differ by description. A rare one gets
        // chances of 3 percent before and 20 percent after the book holds it; the others have -1
        // in all three hide members.
        Add(key++, {.type = int(illness), .patientType = int(PatientType::DepartmentPatient), .model = model,
                    .name = Numbered("h_patient_", int(illness)), .desc = Numbered(text + '_', description),
                    .sexType = sex, .icon = icon, .speed = speed,
                    .hide = rare ? 1 : -1, .hide_rate_0 = rare ? 0.03f : -1, .hide_rate_1 = rare ? 0.2f : -1});
    };
    // The sex is Null for visitors, so code that picks people by sex has to allow for a third
    // value.
    const auto addVisitor = [&](PatientType visitor, float speed, const char* model)
    {
        Add(key++, {.patientType = int(visitor), .model = model, .sexType = int(RoleSex::Null), .speed = speed,
                    .hide = -1, .hide_rate_0 = -1, .hide_rate_1 = -1});
    };

    using enum PatientType;
    // The looks take the keys 100002 to 100017: fourteen to go home in, then two gowns.
    addLook(NormalPatient, Man,   "Npc_12");
    addLook(NormalPatient, Woman, "Npc_13");
    addLook(NormalPatient, Woman, "Npc_KangFu_01_A");
    addLook(NormalPatient, Woman, "Npc_KangFu_01_B");
    addLook(NormalPatient, Woman, "Npc_KangFu_02_A");
    addLook(NormalPatient, Woman, "Npc_KangFu_02_B");
    addLook(NormalPatient, Woman, "Npc_KangFu_03_A");
    addLook(NormalPatient, Woman, "Npc_KangFu_03_B");
    addLook(NormalPatient, Man,   "Npc_KangFu_04_A");
    addLook(NormalPatient, Man,   "Npc_KangFu_04_B");
    addLook(NormalPatient, Man,   "Npc_KangFu_05_A");
    addLook(NormalPatient, Man,   "Npc_KangFu_05_B");
    addLook(NormalPatient, Man,   "Npc_KangFu_06_A");
    addLook(NormalPatient, Man,   "Npc_KangFu_06_B");
    addLook(PatientGown,   Man,   "Npc_BingHao_04");
    addLook(PatientGown,   Woman, "Npc_BingHao_02");

    // Keys 100018 to 100033, a man and a woman for each of the eight illnesses. Description
    // numbers may repeat within an illness, as for Phone, where both have 1.
    addPatient(Poor,     Man,   1.8f, "Npc_16",        1, "patient01");
    addPatient(Poor,     Woman, 1.8f, "Npc_17",        2, "patient12");
    addPatient(Phone,    Man,   1.8f, "Npc_20",        1, "patient02");
    addPatient(Phone,    Woman, 1.8f, "Npc_21",        1, "patient03");
    addPatient(OCD,      Woman, 1.8f, "Npc_14",        1, "patient05");
    addPatient(OCD,      Man,   1.8f, "Npc_15",        1, "patient04");
    addPatient(CosPlay,  Man,   1.8f, "Npc_22",        3, "patient06");
    addPatient(CosPlay,  Woman, 1.8f, "Npc_23",        1, "patient07");
    addPatient(BigHead,  Man,   1.5f, "Npc_18",        1, "patient09");
    addPatient(BigHead,  Woman, 1.5f, "Npc_19",        2, "patient08");
    addPatient(GreenHat, Man,   1.8f, "Npc_24",        1, "patient10");
    addPatient(GreenHat, Woman, 1.8f, "Npc_25",        1, "patient11");
    addPatient(Frog,     Man,   2,    "Npc_QingWa_01", 1, "patient13");
    addPatient(Frog,     Woman, 2,    "Npc_QingWa_02", 2, "patient14");
    addPatient(Zombie,   Man,   1.5f, "Npc_33",        1, "patient15");
    addPatient(Zombie,   Woman, 1.5f, "Npc_32",        2, "patient16");

    // Gives the flag a name in the calls below. They hold exactly one rare patient for each of the
    // eight illnesses, with the keys 100034 to 100041.
    constexpr bool rare = true;
    addPatient(Poor,     Man,   1.8f, "Npc_27",        5, "rarepatient04", rare);
    addPatient(Phone,    Woman, 1.8f, "Npc_29",        1, "rarepatient06", rare);
    addPatient(OCD,      Man,   1.8f, "Npc_28",        1, "rarepatient03", rare);
    addPatient(CosPlay,  Man,   1.8f, "Npc_30",        4, "rarepatient02", rare);
    addPatient(BigHead,  Woman, 1.5f, "Npc_31",        5, "rarepatient01", rare);
    addPatient(GreenHat, Man,   1.8f, "Npc_26",        1, "rarepatient05", rare);
    addPatient(Frog,     Man,   2,    "Npc_QingWa_03", 5, "rarepatient07", rare);
    addPatient(Zombie,   Woman, 1.5f, "Npc_34",        5, "rarepatient08", rare);

    // The visitors have the keys 100042 to 100044.
    addVisitor(GhostPatient,  -1,   "Npc_GuiHun"); // a ghost sets its own pace
    addVisitor(CommercialSpy, 0.7f, "Npc_38");
    addVisitor(DeathGod,      1.8f, "Npc_SiShen");

    // Ordinary patients again, with the keys 100045 to 100054. They stand here and not beside the
    // others of their illness because moving them up would shift the keys of the rare patients and
    // visitors.
    addPatient(Poor,     Man,   1.8f, "Npc_46",        3, "patient17");
    addPatient(Poor,     Man,   1.8f, "Npc_47",        4, "patient18");
    addPatient(CosPlay,  Man,   1.8f, "Npc_42",        2, "patient23");
    addPatient(CosPlay,  Woman, 1.8f, "Npc_43",        5, "patient24");
    addPatient(BigHead,  Man,   1.5f, "Npc_48",        3, "patient25");
    addPatient(BigHead,  Woman, 1.5f, "Npc_49",        4, "patient26");
    addPatient(Frog,     Man,   2,    "Npc_QingWa_04", 3, "patient19");
    addPatient(Frog,     Woman, 2,    "Npc_QingWa_05", 4, "patient20");
    addPatient(Zombie,   Woman, 1.8f, "Npc_45",        4, "patient22");
    addPatient(Zombie,   Man,   1.8f, "Npc_44",        3, "patient21");
}
} // namespace Config
