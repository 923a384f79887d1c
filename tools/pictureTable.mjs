/**
 * Every named picture: the name, an icon of `lucide-static`, its colour, and how it is set. The next
 * command draws them, as `npm run types`; an open page then shows them.
 *
 *   plain  the icon alone            disc  a filled disc with the icon in white
 *   tile   a tinted rounded square   scene a larger drawing (see pictures.mjs)
 *   solid  the icon, filled
 *
 * and for the pages that explain a promotion:
 *
 *   banner heads the page            step  what one fills in
 *   list, shop, popup                where customers see it
 */
export const COLOURS = {
  blue: '#2B7CFF',
  grey: '#9AA3AF',
  pale: '#C9CED6',
  ink: '#1F2733',
  white: '#FFFFFF',
  red: '#E65063',
  green: '#50A253',
  amber: '#F59A23',
};

const ROWS = `
365                             calendar-days        blue   tile
account                         circle-question-mark grey   plain
app_software_info_logo          store                blue   disc
qiv_addddd_button_icon          circle-plus          blue   plain
qiv_review_icon                 flask-conical        white  plain
qiv_btn-X                       x                    grey   plain
qiv_buzhou_icon                 list-ordered         blue   plain
qiv_checkeeee_icon              square-check         blue   plain
qiv_coc_icon                    scroll-text          blue   tile
qiv_coupon_success_icon         check                green  disc
qiv_coupon2_icon                square               pale   plain
qiv_coupon3_icon                square-check         blue   plain
qiv_delete_icon                 trash-2              grey   plain
qiv_delivery_icon               concierge-bell       white  scene
qiv_dellll_button_icon          circle-minus         red    plain
qiv_dianneilingjuan_icon        ticket               red    banner
qiv_download_icon               download             blue   plain
qiv_goto_icon                   chevron-right        grey   plain
qiv_home_icon                   house                blue   plain
qiv_manjian_icon                badge-percent        amber  tile
qiv_ntime_icon                  clock                blue   plain
qiv_point_icon                  map-pin              blue   plain
qiv_printer_icon                printer              blue   tile
qiv_quan_icon                   ticket               red    tile
qiv_redo_icon                   redo-2               blue   plain
qiv_select_icon                 circle               pale   plain
qiv_select_user_icon            user-check           blue   plain
qiv_share_icon                  share-2              blue   plain
qiv_shop_icon                   store                blue   plain
qiv_shop_manager_icon           store                blue   tile
qiv_stime_icon                  clock                green  plain
qiv_tab_closed                  toggle-left          grey   plain
qiv_tab-open                    toggle-right         blue   plain
qiv_task_header_icon            list-checks          blue   tile
qiv_toggle_icon                 arrow-left-right     blue   plain
qiv_toggle2_icon                arrow-left-right     white  plain
qiv_uncheckeeee_icon            square               pale   plain
arrow_s_down                    chevron-down         grey   plain
balance_info_down               chevron-down         blue   plain
btn_choose_default              square               pale   plain
btn_choose_selected             square-check         blue   plain
btn_close                       toggle-left          pale   plain
btn_open                        toggle-right         blue   plain
buzhou1                         calendar-clock       blue   step
buzhou2                         ticket               red    step
buzhou3                         circle-check         green  step
cell_right_arrow_next           chevron-right        pale   plain
cell_right_arrow2_next          chevron-right        blue   plain
CLOSE                           x                    ink    plain
dot                             dot                  red    disc
eater                           utensils             amber  disc
global_bar_dissmiss             x                    white  plain
share_chat                      message-circle       green  plain
share_moments                   aperture             green  plain
share_save                      image-down           blue   plain
icon_add_photo                  camera               grey   plain
icon_arrow_down                 chevron-down         ink    plain
icon_arrow_up                   chevron-up           ink    plain
icon_bad_defult                 frown                pale   plain
icon_big_question               circle-question-mark pale   plain
icon_choose                     circle-check         blue   plain
icon_cuxiaoguanli               badge-percent        red    tile
icon_dayinshezhi                printer              blue   tile
icon_delete_activity            trash-2              red    tile
icon_dianpuguanli               store                blue   tile
icon_fullAct1                   badge-percent        amber  banner
icon_fullAct2                   badge-percent        amber  step
icon_fullAct3                   circle-check         green  step
icon_good_default               utensils             pale   tile
icon_group1                     users                blue   banner
icon_group2                     users                blue   list
icon_group3                     users                blue   shop
icon_group4                     users                blue   popup
icon_group5                     calendar-clock       blue   step
icon_group6                     users                amber  step
icon_group7                     circle-check         green  step
icon_huodongbaoming             clipboard-pen        amber  tile
icon_info                       info                 grey   plain
icon_jiajiagou                  shopping-basket      green  tile
icon_jiajiagou_empty            inbox                pale   scene
icon_jiesuantongji              wallet               green  tile
icon_next                       chevron-right        grey   plain
icon_refresh                    refresh-cw           blue   plain
icon_ruanjianshezhi             settings             grey   tile
icon_search                     search               grey   plain
icon_shangpinguanli             package              blue   tile
icon_timeAct                    timer                red    tile
icon_timeAct1                   timer                red    banner
icon_timeAct2                   timer                red    list
icon_timeAct3                   timer                red    shop
icon_timeAct4                   timer                red    popup
icon_timeAct5                   calendar-clock       blue   step
icon_timeAct6                   badge-percent        red    step
icon_timeAct7                   utensils             amber  step
icon_timeAct8                   circle-check         green  step
icon_writeOff                   user-round-x         blue   tile
icon_yingyeshuju                chart-column         green  tile
icon_yonghupingjia              message-square-text  amber  tile
message_order                   clipboard-list       blue   tile
mineshop_sale_backImageView     store                white  scene
mineshop_topImage               store                white  scene
minshop_arrow_down              chevron-down         white  plain
moth_printer_image              printer              ink    tile
new_goods_icon                  package-plus         blue   tile
pingjiaStart                    star                 amber  solid
Rectangle                       minus                blue   plain
sancan                          utensils-crossed     amber  tile
search_icon_v6.0                search               ink    plain
shop_cutoff_plus                plus                 blue   disc
shop_cutoff_subtract            minus                grey   disc
shop_info_icon                  store                blue   tile
signBgImage                     file-signature       white  scene
zhanshiqu1                      ticket               red    list
zhanshiqu2                      ticket               red    shop
zhanshiqu3                      ticket               red    popup

qiv_arrow_down_icon             chevron-down         blue   plain
qiv_arrow_up_icon               chevron-up           blue   plain
qiv_check_order_icon            clipboard-check      blue   tile
qiv_help1_iocn                  circle-question-mark grey   plain
qiv_icon_iPhone                 phone                blue   plain
qiv_image_success_icon          check                green  disc
qiv_keyboard_delete_icon        delete               ink    plain
qiv_select_printer_icon         circle-check         blue   plain
qiv_selected_h_icon             circle-check         blue   plain
qiv_switch_close_icon           toggle-left          pale   plain
qiv_switch_open_icon            toggle-right         blue   plain
qiv_unselect_printer_icon       circle               pale   plain
icon_aptitude_default           id-card              pale   tile
paper_business                  file-text            amber  tile
paper_food                      salad                green  tile
paper_id_card                   id-card              blue   tile
icon_choose_time_nor            chevron-down         grey   plain
icon_choose_time_sel_down       chevron-down         blue   plain
icon_choose_time_sel_up         chevron-up           blue   plain
icon_paySuccessHook             check                green  disc
icon_unselect_gary_c            circle               pale   plain
hub_bell                        bell                 white  plain
hub_cheer                       zap                  amber  plain
notice_announcement             megaphone            blue   plain
notice_policy                   shield-check         amber  plain
notice_campaign                 star                 blue   plain
notice_settlement               credit-card          green  plain
notice_review                   circle-check         green  plain
order_date_down                 chevron-down         blue   plain
order_date_up                   chevron-up           blue   plain
Order_list_phone                phone                blue   plain
orderList_BgImageView           clipboard-list       white  scene
Rectangle 402                   minus                pale   plain
refund_progress_nor             circle               pale   plain
refund_progress_sel             circle-dot           blue   plain
tel                             phone                blue   disc
tuoyuanxing                     circle               blue   plain

qiv_btn-X2                      circle-x             grey   plain
app_icon_back                   chevron-left         ink    plain
defUserIcon                     user                 grey   disc
empty_message_list              message-circle       pale   scene
empty_order_list                clipboard-list       pale   scene
icon_back                       chevron-left         ink    plain
icon_edit_black                 pencil               ink    plain
time_choose_left_dis            chevron-left         pale   plain
time_choose_left_nor            chevron-left         ink    plain
time_choose_right_dis           chevron-right        pale   plain
time_choose_right_nor           chevron-right        ink    plain
timerChooseLeft                 chevron-left         blue   plain
timerChooseRight                chevron-right        blue   plain

qiv_normal_dot_icon             dot                  pale   plain
qiv_page_dot_icon               dot                  blue   plain
app_icon_baoxian                shield-check         green  tile
icon_addImg                     image-plus           grey   plain
icon_big_screen                 monitor              blue   tile
icon_eidt                       pencil               blue   plain
icon_hiddenTag                  eye-off              grey   plain
icon_recycleDel                 trash-2              red    plain
icon_redAdd                     circle-plus          red    plain
icon_redArrow                   chevron-right        red    plain
icon_roundDel                   x                    grey   disc
icon_sort                       arrow-up-down        blue   plain
icon_sort_default               grip-vertical        grey   plain
icon_sort_top                   arrow-up-to-line     blue   plain
icon_userExample                image                pale   tile
icon_whiteAdd                   plus                 white  plain
icon_zsd_up_bg                  shield-check         white  scene
icon_zsd_up_pre                 shield-check         blue   tile

qiv_scan_order_icon             scan-line            blue   tile
icon_shopGif                    megaphone            amber  tile

tab_icon_mine                   user-round           blue   plain
tab_icon_mine_default           user-round           grey   plain
tab_icon_operation_nor          clock-alert          grey   plain
tab_icon_operation_sel          clock-alert          blue   plain
tab_icon_order                  clipboard-list       blue   plain
tab_icon_order_default          clipboard-list       grey   plain
tab_icon_shop_nor               store                grey   plain
tab_icon_shop_sel               store                blue   plain

lanager                         headset              blue   tile
`;

/** What the sample shops of the guide sell, by its icon. */
const SAMPLES = `
apple beef bowl-chopsticks cake cake-slice cherry citrus coffee cookie croissant cup-soda cupcake
dessert drumstick egg egg-fried fish flame flame-kindling glass-water ham hamburger ice-cream-bowl
milk package-open pizza popcorn salad sandwich soup sparkles store utensils wheat
`;

/** A name may hold blanks, so a row is read from its end. */
const NAMED = ROWS.split('\n')
  .filter((row) => row.trim() !== '')
  .map((row) => {
    const [, name, icon, colour, setting] = /^(.+?)\s+(\S+)\s+(\S+)\s+(\S+)$/.exec(row);
    return { name, icon, colour: COLOURS[colour], setting };
  });

const SAMPLE_PICTURES = SAMPLES.trim()
  .split(/\s+/)
  .map((icon) => ({ name: `sample_${icon}`, icon, colour: COLOURS.white, setting: 'sample' }));

export const PICTURES = [...NAMED, ...SAMPLE_PICTURES];
