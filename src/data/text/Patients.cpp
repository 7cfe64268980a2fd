// The illnesses, and what the collection book tells about everybody who has one.
#include "data/text/Texts.h"

// Two kinds of keys share this table. h_patient_04 is the name of an illness, and
// h_patient_desc_04_02 is the second text about somebody who has it, here the pirate with Anime
// Addiction. The first number must therefore match between the two. The second number starts again
// at 01 for each illness, and its range differs: illnesses 01, 04, 05, 07 and 08 have five texts,
// while 02, 03 and 06 have one. The rare patient is number 05 in four of those groups, but in
// group 04 it is number 04, the robot, and the bee follows.
std::span<const Text> PatientTexts()
{
    // Every description repeats the name of its illness inside a color tag, in each language,
    // spelled as in the first block. To rename an illness, change its name entry and then all
    // descriptions with its number: a new Chinese name for h_patient_05 means five more edits in
    // that column, and five in the traditional one, which says 大頭症 where the simplified one says
    // 大头病. The names themselves carry no tag. Keep each opening tag paired with its closing one
    // when a sentence is rearranged, since the name stands at a different place in each language.
    static constexpr Text texts[] = {
        {"h_patient_01", "Empty Pockets", "穷病", "窮病", "金欠病", "빈털터리병"},
        {"h_patient_02", "Phone Addiction", "手机瘾", "手機成癮", "スマホ依存", "스마트폰 중독"},
        {"h_patient_03", "Perfectionism", "完美症", "完美症", "きっちり病", "완벽주의병"},
        {"h_patient_04", "Anime Addiction", "动漫瘾", "動漫成癮", "アニメ中毒", "애니 중독"},
        {"h_patient_05", "Big Head", "大头病", "大頭症", "デカ頭病", "왕머리병"},
        {"h_patient_06", "Green Hat Blues", "绿帽忧郁", "綠帽憂鬱", "緑帽子の憂うつ", "초록모자 우울증"},
        {"h_patient_07", "Frog Fever", "青蛙热", "青蛙熱", "カエル熱", "개구리 열병"},
        {"h_patient_08", "Zombie Flu", "僵尸流感", "殭屍流感", "ゾンビ風邪", "좀비 독감"},

        // the old man in the green woolly hat
        {
            "h_patient_desc_01_01",
            "He turned every coin over twice before he spent it, until none was left to turn. <color=#3498db>Empty Pockets</color>: call into them and they echo.",
            "每个硬币花之前都要翻来覆去看两遍，直到再也没得翻。典型的<color=#3498db>穷病</color>：往口袋里喊一声，还有回音。",
            "每個硬幣花之前都要翻來覆去看兩遍，直到再也沒得翻。典型的<color=#3498db>窮病</color>：往口袋裡喊一聲，還有回音。",
            "使う前に必ず二度ながめたコインも、今はもう一枚もありません。立派な<color=#3498db>金欠病</color>です。ポケットに呼びかけると、こだまが返ります。",
            "동전 하나도 두 번씩 뒤집어 보고 썼지만, 이제 뒤집을 동전이 없습니다. <color=#3498db>빈털터리병</color>입니다. 주머니에 대고 부르면 메아리가 돌아와요.",
        },
        // the lady in the pink shawl
        {
            "h_patient_desc_01_02",
            "She saved so much in the autumn sale that nothing is left for the winter. <color=#3498db>Empty Pockets</color>, but eleven handbags to keep them in.",
            "秋季大减价时她“省”了太多钱，结果没钱过冬。<color=#3498db>穷病</color>缠身，手提包倒有十一个。",
            "秋季大特價時她「省」了太多錢，結果沒錢過冬。<color=#3498db>窮病</color>纏身，手提包倒有十一個。",
            "秋のセールで「節約」しすぎて、冬を越すお金が残りませんでした。<color=#3498db>金欠病</color>ですが、ハンドバッグは十一個あります。",
            "가을 세일에서 너무 많이 '절약'한 나머지 겨울 날 돈이 없습니다. <color=#3498db>빈털터리병</color>이지만 핸드백은 열한 개예요.",
        },
        // the man in the barrel
        {
            "h_patient_desc_01_03",
            "He bet his shirt on a horse. The horse came last, and the shirt is gone. <color=#3498db>Empty Pockets</color>, says the doctor. \"What pockets?\" he asks.",
            "他把衬衫都押在一匹马上，马跑了最后一名，衬衫也没了。医生说：<color=#3498db>穷病</color>，口袋空空。他问：哪来的口袋？",
            "他把襯衫都押在一匹馬上，馬跑了最後一名，襯衫也沒了。醫生說：<color=#3498db>窮病</color>，口袋空空。他問：哪來的口袋？",
            "馬にシャツまで賭けたら、馬はビリ、シャツは戻りませんでした。「ポケットが空になる<color=#3498db>金欠病</color>です」と医師。「どのポケットが？」と本人。",
            "말 한 마리에 셔츠까지 걸었는데 말은 꼴찌였습니다. 의사는 주머니가 비는 <color=#3498db>빈털터리병</color>이라고 합니다. 그는 묻습니다. 무슨 주머니요?",
        },
        // the man in the paper hat
        {
            "h_patient_desc_01_04",
            "He reads the stock prices off his own hat. They are the reason why he wears it. <color=#3498db>Empty Pockets</color>, rising steadily.",
            "他的帽子是报纸折的，上面印着股价，这也正是他戴纸帽子的原因。<color=#3498db>穷病</color>，走势稳步上升。",
            "他的帽子是報紙摺的，上面印著股價，這也正是他戴紙帽子的原因。<color=#3498db>窮病</color>，走勢穩步上升。",
            "新聞紙の帽子には株価がのっています。この帽子をかぶるはめになった理由も、その株価です。<color=#3498db>金欠病</color>は順調に上昇中。",
            "신문지 모자에는 주가가 실려 있습니다. 이 모자를 쓰게 된 이유도 바로 그 주가입니다. <color=#3498db>빈털터리병</color>, 꾸준히 상승 중.",
        },
        // rare: the tycoon with the top hat
        {
            "h_patient_desc_01_05",
            "A millionaire with <color=#3498db>Empty Pockets</color>: all his money is in his other pants. Very rare, and a very poor tipper.",
            "身患<color=#3498db>穷病</color>的百万富翁：钱全在另一条裤子里。极为罕见，小费也给得极少。",
            "身患<color=#3498db>窮病</color>的百萬富翁：錢全在另一條褲子裡。極為罕見，小費也給得極少。",
            "<color=#3498db>金欠病</color>の大富豪。お金は全部、別のズボンの中です。とてもめずらしく、チップもとても少ない方です。",
            "<color=#3498db>빈털터리병</color>에 걸린 백만장자. 돈은 전부 다른 바지에 있답니다. 아주 드물고, 팁은 더 드뭅니다.",
        },

        {
            "h_patient_desc_02_01",
            "Walked into three doors and one pond while typing. <color=#3498db>Phone Addiction</color> ends with two words: no signal.",
            "打字时撞了三扇门，还掉进一次池塘。治好<color=#3498db>手机瘾</color>只要三个字：没信号。",
            "打字時撞了三扇門，還掉進一次池塘。治好<color=#3498db>手機成癮</color>只要三個字：沒訊號。",
            "文字を打ちながらドアに三回、池に一回つっこみました。<color=#3498db>スマホ依存</color>に効くひとことは「圏外」です。",
            "문자를 치다가 문에 세 번 부딪히고 연못에 한 번 빠졌습니다. <color=#3498db>스마트폰 중독</color>을 끝내는 한마디는 '신호 없음'.",
        },
        {
            "h_patient_desc_03_01",
            "Cannot pass a twisted cube, a crooked picture or an odd number of peas. <color=#3498db>Perfectionism</color>, tidy to the last pea.",
            "见不得没拼好的魔方、挂歪的画，还有单数的豌豆。<color=#3498db>完美症</color>，整齐到最后一粒豆子。",
            "見不得沒拼好的魔術方塊、掛歪的畫，還有單數的豌豆。<color=#3498db>完美症</color>，整齊到最後一粒豆子。",
            "崩れたキューブ、傾いた額縁、奇数個の豆を見過ごせません。最後の一粒まできちんとした<color=#3498db>きっちり病</color>です。",
            "섞인 큐브, 기울어진 액자, 홀수 개의 완두콩을 그냥 못 지나칩니다. 콩 한 알까지 반듯한 <color=#3498db>완벽주의병</color>입니다.",
        },

        // the witch
        {
            "h_patient_desc_04_01",
            "She waved her wand at the bill, and the bill is still there. <color=#3498db>Anime Addiction</color>, season thirteen.",
            "她对着账单挥了挥魔杖，账单还在。<color=#3498db>动漫瘾</color>，已经追到第十三季。",
            "她對著帳單揮了揮魔杖，帳單還在。<color=#3498db>動漫成癮</color>，已經追到第十三季。",
            "請求書に向かって杖をふりましたが、請求書は消えません。<color=#3498db>アニメ中毒</color>、ただいま第十三期です。",
            "청구서에 요술봉을 휘둘렀지만 청구서는 그대로입니다. <color=#3498db>애니 중독</color>, 벌써 시즌 13이에요.",
        },
        // the pirate
        {
            "h_patient_desc_04_02",
            "He sails the corridors in search of treasure. So far: two bandages and a spoon. <color=#3498db>Anime Addiction</color> on the high seas.",
            "他在走廊里扬帆寻宝，目前收获：两片创可贴和一把勺子。大海上的<color=#3498db>动漫瘾</color>。",
            "他在走廊裡揚帆尋寶，目前收穫：兩片OK繃和一支湯匙。大海上的<color=#3498db>動漫成癮</color>。",
            "宝を求めて廊下を航海中。今のところ、ばんそうこう二枚とスプーン一本を発見。大海原の<color=#3498db>アニメ中毒</color>です。",
            "보물을 찾아 복도를 항해합니다. 지금까지 반창고 둘과 숟가락 하나. 넓은 바다의 <color=#3498db>애니 중독</color>입니다.",
        },
        // the superhero
        {
            "h_patient_desc_04_03",
            "Saves the world every day at six, when his homework is done. The cape used to be a curtain. <color=#3498db>Anime Addiction</color>, heroic form.",
            "每天六点写完作业就去拯救世界，披风以前是窗帘。英雄型<color=#3498db>动漫瘾</color>。",
            "每天六點寫完作業就去拯救世界，披風以前是窗簾。英雄型<color=#3498db>動漫成癮</color>。",
            "毎日六時、宿題のあとに世界を救います。マントは元カーテン。ヒーロー型の<color=#3498db>アニメ中毒</color>です。",
            "매일 여섯 시, 숙제를 마치면 세상을 구합니다. 망토는 원래 커튼이었어요. 영웅형 <color=#3498db>애니 중독</color>입니다.",
        },
        // rare: the cardboard robot
        {
            "h_patient_desc_04_04",
            "Beep. Patient reports <color=#3498db>Anime Addiction</color>. Patient is no robot. Patient is nine boxes and a lot of glue. Beep.",
            "哔。病人自述患有<color=#3498db>动漫瘾</color>。病人不是机器人。病人是九个纸箱加很多胶水。哔。",
            "嗶。病人自述患有<color=#3498db>動漫成癮</color>。病人不是機器人。病人是九個紙箱加很多膠水。嗶。",
            "ピッ。患者ハ<color=#3498db>アニメ中毒</color>デス。患者ハロボットデハアリマセン。段ボール九箱ト大量ノノリデス。ピッ。",
            "삐. 환자는 <color=#3498db>애니 중독</color>입니다. 환자는 로봇이 아닙니다. 환자는 상자 아홉 개와 아주 많은 풀입니다. 삐.",
        },
        // the bee
        {
            "h_patient_desc_04_05",
            "Buzzes at the flower pots and brings the nurses honey. From the shop, but still. <color=#3498db>Anime Addiction</color>, quite sweet.",
            "对着花盆嗡嗡叫，还给护士们带蜂蜜。虽然是超市买的。<color=#3498db>动漫瘾</color>，甜度很高。",
            "對著花盆嗡嗡叫，還給護理師們帶蜂蜜。雖然是超市買的。<color=#3498db>動漫成癮</color>，甜度很高。",
            "鉢植えにブンブン話しかけ、看護師にハチミツを配ります。お店のですけど。甘口の<color=#3498db>アニメ中毒</color>です。",
            "화분마다 윙윙거리고 간호사들에게 꿀을 돌립니다. 가게에서 산 거지만요. 아주 달콤한 <color=#3498db>애니 중독</color>입니다.",
        },

        // the boy with the plaster
        {
            "h_patient_desc_05_01",
            "Read a whole encyclopedia in one night and has met every door frame since. <color=#3498db>Big Head</color>, volumes A to Z.",
            "一夜读完整套百科全书，从此每个门框他都撞过。<color=#3498db>大头病</color>，从第一卷到最后一卷。",
            "一夜讀完整套百科全書，從此每個門框他都撞過。<color=#3498db>大頭症</color>，從第一冊到最後一冊。",
            "百科事典をひと晩で読破し、それ以来すべてのドア枠にぶつかっています。<color=#3498db>デカ頭病</color>、全巻セットです。",
            "백과사전을 하룻밤에 다 읽은 뒤로 모든 문틀과 인사했습니다. <color=#3498db>왕머리병</color>, 전권 세트입니다.",
        },
        // the girl with the bunches
        {
            "h_patient_desc_05_02",
            "Everybody told her how clever she was, and her head believed every word. <color=#3498db>Big Head</color>: please do not praise.",
            "人人都夸她聪明，她的脑袋句句当真。<color=#3498db>大头病</color>：请勿夸奖。",
            "人人都誇她聰明，她的腦袋句句當真。<color=#3498db>大頭症</color>：請勿誇獎。",
            "みんなに「賢いね」とほめられ、頭が全部本気にしました。<color=#3498db>デカ頭病</color>につき、ほめないでください。",
            "모두가 똑똑하다고 칭찬했더니 머리가 전부 믿어 버렸습니다. <color=#3498db>왕머리병</color>이니 칭찬은 삼가 주세요.",
        },
        // the singer with the red crest
        {
            "h_patient_desc_05_03",
            "Went for a very high note, and his head went with it. <color=#3498db>Big Head</color>: the hairdo now needs a seat of its own.",
            "他想唱一个超高音，脑袋也跟着上去了。<color=#3498db>大头病</color>：现在发型得单独买一张座位票。",
            "他想唱一個超高音，腦袋也跟著上去了。<color=#3498db>大頭症</color>：現在髮型得單獨買一張座位票。",
            "とても高い声を出したら、頭まで一緒に大きくなりました。<color=#3498db>デカ頭病</color>で、髪型の分も座席が必要です。",
            "아주 높은 음을 내려다 머리까지 따라 커졌습니다. <color=#3498db>왕머리병</color>이라 이제 머리 모양도 좌석표를 사야 해요.",
        },
        // the grandmother
        {
            "h_patient_desc_05_04",
            "Knows every birthday in town, back to 1950. All those cakes need room. <color=#3498db>Big Head</color>, with candles on it.",
            "全镇人的生日她都记得，一直记到1950年。那么多蛋糕总得有地方放。<color=#3498db>大头病</color>，还插着蜡烛。",
            "全鎮人的生日她都記得，一直記到1950年。那麼多蛋糕總得有地方放。<color=#3498db>大頭症</color>，還插著蠟燭。",
            "町中の誕生日を1950年から全部覚えています。ケーキの分だけ場所がいるのです。ろうそく付きの<color=#3498db>デカ頭病</color>です。",
            "1950년부터 온 동네 생일을 다 기억합니다. 그 많은 케이크를 넣을 자리가 필요했죠. 촛불 꽂은 <color=#3498db>왕머리병</color>입니다.",
        },
        // rare: the girl with the pink hair
        {
            "h_patient_desc_05_05",
            "Nobody knows where the hair ends and the <color=#3498db>Big Head</color> begins. A very rare case, and it smells of strawberries.",
            "没人知道头发到哪儿结束，<color=#3498db>大头病</color>从哪儿开始。极为罕见，还有草莓味。",
            "沒人知道頭髮到哪裡結束，<color=#3498db>大頭症</color>從哪裡開始。極為罕見，還有草莓味。",
            "どこまでが髪で、どこからが<color=#3498db>デカ頭病</color>なのか、誰にも分かりません。とてもめずらしく、イチゴの香りがします。",
            "어디까지가 머리카락이고 어디부터가 <color=#3498db>왕머리병</color>인지 아무도 모릅니다. 아주 드문 경우이고 딸기 향이 나요.",
        },

        {
            "h_patient_desc_06_01",
            "Wears a green hat, sighs, and will not say where it came from. <color=#3498db>Green Hat Blues</color>: do not mention the hat.",
            "戴着绿帽子，叹着气，就是不肯说帽子哪来的。<color=#3498db>绿帽忧郁</color>：请别提帽子。",
            "戴著綠帽子，嘆著氣，就是不肯說帽子哪來的。<color=#3498db>綠帽憂鬱</color>：請別提帽子。",
            "緑の帽子をかぶってため息。どこで手に入れたかは話してくれません。<color=#3498db>緑帽子の憂うつ</color>です。帽子の話は禁句です。",
            "초록 모자를 쓰고 한숨만 쉽니다. 어디서 났는지는 말하지 않아요. <color=#3498db>초록모자 우울증</color>이니 모자 이야기는 금물입니다.",
        },

        // the frog in the red shirt
        {
            "h_patient_desc_07_01",
            "Croaks at midnight, jumps at noon. <color=#3498db>Frog Fever</color> starts with a taste for flies and ends with a lily pad in the living room.",
            "半夜呱呱叫，中午蹦蹦跳。<color=#3498db>青蛙热</color>从想吃苍蝇开始，到客厅里长出荷叶为止。",
            "半夜呱呱叫，中午蹦蹦跳。<color=#3498db>青蛙熱</color>從想吃蒼蠅開始，到客廳裡長出荷葉為止。",
            "真夜中に鳴き、真昼に跳びます。<color=#3498db>カエル熱</color>はハエがおいしそうに見えることから始まり、居間にハスの葉が浮くころ本格化します。",
            "한밤에 울고 한낮에 뜁니다. <color=#3498db>개구리 열병</color>은 파리가 맛있어 보이면서 시작되어 거실에 연잎이 뜨면 깊어집니다.",
        },
        // the frog with the pink bow
        {
            "h_patient_desc_07_02",
            "She kept the bow and lost the nose. <color=#3498db>Frog Fever</color> made her the best long jumper in her school, and the wettest.",
            "蝴蝶结还在，鼻子没了。<color=#3498db>青蛙热</color>让她成了全校跳得最远的人，也是最湿的人。",
            "蝴蝶結還在，鼻子沒了。<color=#3498db>青蛙熱</color>讓她成了全校跳得最遠的人，也是最濕的人。",
            "リボンは残り、鼻は消えました。<color=#3498db>カエル熱</color>のおかげで学校一の走り幅跳び選手です。学校一びしょぬれでもあります。",
            "리본은 남고 코는 사라졌습니다. <color=#3498db>개구리 열병</color> 덕분에 학교에서 제일 멀리 뛰고, 제일 축축합니다.",
        },
        // the frog in the suit
        {
            "h_patient_desc_07_03",
            "He came straight from the office. Nobody there noticed the <color=#3498db>Frog Fever</color>; they just liked his quick tongue.",
            "他直接从公司赶来。同事们没人发现他得了<color=#3498db>青蛙热</color>，只夸他舌头灵活。",
            "他直接從公司趕來。同事們沒人發現他得了<color=#3498db>青蛙熱</color>，只誇他舌頭靈活。",
            "会社から直行です。<color=#3498db>カエル熱</color>には誰も気づかず、「舌がよく回る」とほめられただけでした。",
            "회사에서 바로 왔습니다. <color=#3498db>개구리 열병</color>을 눈치챈 동료는 없고, 혀가 참 잘 돌아간다고만 했답니다.",
        },
        // the frog with the flower
        {
            "h_patient_desc_07_04",
            "Went to pick water lilies and wore one home. The <color=#3498db>Frog Fever</color> came free with the flower.",
            "去采睡莲，顺手戴了一朵回家。<color=#3498db>青蛙热</color>是随花附赠的。",
            "去採睡蓮，順手戴了一朵回家。<color=#3498db>青蛙熱</color>是隨花附贈的。",
            "スイレンを摘みに行き、一輪を髪にさして帰りました。<color=#3498db>カエル熱</color>はお花のおまけです。",
            "수련을 따러 갔다가 한 송이를 머리에 꽂고 왔습니다. <color=#3498db>개구리 열병</color>은 꽃에 딸려 온 덤이에요.",
        },
        // rare: the prince
        {
            "h_patient_desc_07_05",
            "A real prince with real <color=#3498db>Frog Fever</color>. Four hundred ladies have kissed him so far, and he says there is no hurry.",
            "真正的王子，得了真正的<color=#3498db>青蛙热</color>。已有四百位女士吻过他，他说：治疗不急。",
            "真正的王子，得了真正的<color=#3498db>青蛙熱</color>。已有四百位女士吻過他，他說：治療不急。",
            "正真正銘の王子様が、正真正銘の<color=#3498db>カエル熱</color>です。もう四百人にキスされましたが、「急がなくていい」とのこと。",
            "진짜 왕자님의 진짜 <color=#3498db>개구리 열병</color>입니다. 벌써 사백 명이 입을 맞췄는데, 서두를 것 없다고 하시네요.",
        },

        // the zombie with the wild hair
        {
            "h_patient_desc_08_01",
            "Slept for three weeks and woke up with <color=#3498db>Zombie Flu</color>. Asks for brains, takes cookies.",
            "睡了三个星期，醒来就得了<color=#3498db>僵尸流感</color>。开口要脑子，给饼干也行。",
            "睡了三個星期，醒來就得了<color=#3498db>殭屍流感</color>。開口要腦子，給餅乾也行。",
            "三週間寝て、起きたら<color=#3498db>ゾンビ風邪</color>でした。ほしがるのは脳みそ、でもビスケットで満足します。",
            "삼 주를 자고 일어나니 <color=#3498db>좀비 독감</color>이었습니다. 뇌를 달라고 하지만 과자를 줘도 좋아해요.",
        },
        // the zombie with the flower
        {
            "h_patient_desc_08_02",
            "Her boss said she looked dead tired. He was half right. She worked on for a month with <color=#3498db>Zombie Flu</color>.",
            "老板说她看起来累死了，说对了一半。她带着<color=#3498db>僵尸流感</color>又上了一个月班。",
            "老闆說她看起來累死了，說對了一半。她帶著<color=#3498db>殭屍流感</color>又上了一個月班。",
            "上司に「死にそうな顔だね」と言われました。半分は当たりです。<color=#3498db>ゾンビ風邪</color>のまま、ひと月働きました。",
            "상사가 죽을 만큼 피곤해 보인다고 했습니다. 반은 맞았죠. <color=#3498db>좀비 독감</color>에 걸린 채 한 달을 더 일했습니다.",
        },
        // the hopping zombies, brother and sister
        {
            "h_patient_desc_08_03",
            "He hops, because his knees have been stiff for three hundred years. <color=#3498db>Zombie Flu</color>, classic edition.",
            "他只能蹦着走，因为膝盖已经僵了三百年。<color=#3498db>僵尸流感</color>，经典款。",
            "他只能蹦著走，因為膝蓋已經僵了三百年。<color=#3498db>殭屍流感</color>，經典款。",
            "ひざが三百年こわばったままなので、跳ねて移動します。伝統的な<color=#3498db>ゾンビ風邪</color>です。",
            "무릎이 삼백 년째 굳어서 콩콩 뛰어다닙니다. 클래식판 <color=#3498db>좀비 독감</color>이에요.",
        },
        {
            "h_patient_desc_08_04",
            "She hops in step with her brother. The paper on her forehead is the shopping list. <color=#3498db>Zombie Flu</color> runs in the family.",
            "她和哥哥蹦得步调一致，额头上贴的是购物清单。<color=#3498db>僵尸流感</color>，家族遗传。",
            "她和哥哥蹦得步調一致，額頭上貼的是購物清單。<color=#3498db>殭屍流感</color>，家族遺傳。",
            "兄と足並みをそろえて跳ねます。おでこの紙は買い物メモ。<color=#3498db>ゾンビ風邪</color>は家族みんなでかかりました。",
            "오빠와 박자를 맞춰 콩콩 뜁니다. 이마의 종이는 장보기 목록이에요. <color=#3498db>좀비 독감</color>은 집안 내력입니다.",
        },
        // rare: the bride
        {
            "h_patient_desc_08_05",
            "The bride is only a hundred years late for her wedding. <color=#3498db>Zombie Flu</color>, very rare. The flowers have held up well.",
            "新娘只是迟到了一百年而已。极为罕见的<color=#3498db>僵尸流感</color>，手捧花倒还很新鲜。",
            "新娘只是遲到了一百年而已。極為罕見的<color=#3498db>殭屍流感</color>，捧花倒還很新鮮。",
            "花嫁はお式にほんの百年遅れているだけです。とてもめずらしい<color=#3498db>ゾンビ風邪</color>。お花はまだきれいです。",
            "신부는 결혼식에 겨우 백 년 늦었을 뿐입니다. 아주 드문 <color=#3498db>좀비 독감</color>이고, 꽃은 아직 싱싱해요.",
        },
    };
    // No entry above fills in a note, so each keeps the empty default and InitData passes that on.
    // Who a text is about stands only in the code comments between the entries, which don't reach
    // the table, so move such a comment along with its entry. The order of the entries is the
    // order in which InitData adds them; the link between a name and its descriptions lies in the
    // numbers of the keys, not in their places here. The array must stay static, because the span
    // refers to it after this function has returned.
    return texts;
}
